#pragma once
#include "core/resources.h"
#include "display/label.h"

// Adds a small text in the lower right corner of a screen of this size. It is for what few people look for, such as the app's
// version.
Label& addCornerText(Resources& resources, Node& screen, Size size, std::string text);
