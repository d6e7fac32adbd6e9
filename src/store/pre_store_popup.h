#pragma once
#include "assets/asset_list.h"
#include "kit/popup.h"
#include "store/store_contents.h"

// Returns the files that must be loaded before the popup below is made.
std::vector<ImageFile> preStoreFiles(const Resources& resources, const Banner::Screen& screen);
// Makes an announcement that comes before the store. Its CLOSE says that the player goes on to the store. Null: the picture is
// missing, or this client does not know the template that arranges the texts.
std::unique_ptr<Popup> preStorePopup(Resources& resources, const Banner::Screen& screen, const TextValues& prices);
