#pragma once
#include "kit/click_button.h"
#include "kit/text_formats.h"

// The buttons that popups, forms and the lobby share.

std::unique_ptr<ClickButton> closeButton(Resources& resources);

// As large as its text, until it is given a size.
std::unique_ptr<ClickButton> textButton(Resources& resources, std::string text, float fontSize);
float buttonFontSize(const Resources& resources); // the usual one

std::unique_ptr<ClickButton> okButton(Resources& resources); // with a picture of its own

// An underlined text, which can be touched a little beside it, too. Longer than `mostWidth`, it shrinks.
std::unique_ptr<ClickButton> linkButton(Resources& resources, std::string text, TextFormat format, float mostWidth);
