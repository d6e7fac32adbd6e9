#pragma once
#include "assets/asset_list.h"
#include "kit/popup.h"
#include "store/store_contents.h"

// What has to be loaded before the popup below is made.
std::vector<ImageFile> preStoreFiles(const Resources& resources, const Banner::Screen& screen);
// An announcement before the store opens. CLOSE: the player goes on. None: the template is unknown, or its picture is missing.
std::unique_ptr<Popup> preStorePopup(Resources& resources, const Banner::Screen& screen, const TextValues& prices);
