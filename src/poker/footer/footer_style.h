#pragma once
#include "kit/text_box.h"
#include "poker/table_look.h"

// What the parts of the footer have in common.

// Straight down, as under all that can be pressed or read there.
void castShadow(const TableLook& look, Node& part);

// Below a part of this size; `text` is a key.
std::unique_ptr<TextBox> footerCaption(const TableLook& look, Size part, std::string_view text);

// On a button: dark letters need no line round them.
void colourLetters(TextBox& box, Colour colour);
