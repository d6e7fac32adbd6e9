#pragma once
#include "kit/text_box.h"
#include "poker/table_look.h"

// What the parts of the footer have in common.

// Gives a meter or a small button a shadow straight below it.
void castShadow(const TableLook& look, Node& part);

// Makes the caption below a part of this size. `text` is a key.
std::unique_ptr<TextBox> footerCaption(const TableLook& look, Size part, std::string_view text);

// Colours the letters on a button. All but black ones get a dark line round them.
void colourLetters(TextBox& box, Colour colour);
