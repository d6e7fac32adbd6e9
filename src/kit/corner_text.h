#pragma once
#include "core/resources.h"
#include "display/label.h"

// What few people look for, such as the app's version: small, in the lower right corner of a screen of this size.
Label& addCornerText(Resources& resources, Node& screen, Size size, std::string text);
