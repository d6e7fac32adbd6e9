#pragma once
#include "kit/click_button.h"
#include "kit/text_formats.h"

// Buttons that many screens share. A touch counts also if it is a little beside a small one.

std::unique_ptr<ClickButton> closeButton(Resources& resources);

// The button is as large as its text until it is given a size.
std::unique_ptr<ClickButton> textButton(Resources& resources, std::string text, float fontSize);
float buttonFontSize(const Resources& resources);

std::unique_ptr<ClickButton> okButton(Resources& resources); // the OK button has a picture of its own

// An underlined text that acts as a button. It shrinks to fit into `mostWidth`.
std::unique_ptr<ClickButton> linkButton(Resources& resources, std::string text, TextFormat format, float mostWidth);
