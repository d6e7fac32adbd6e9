#pragma once
#include "kit/text_box.h"
#include "poker/table_look.h"

// What the parts of the footer have in common.

// Gives `part` a shadow straight below it. All buttons and meters of the footer have such a shadow.
void castShadow(const TableLook& look, Node& part);

// Makes the caption below a part of this size. `text` is a key.
std::unique_ptr<TextBox> footerCaption(const TableLook& look, Size part, std::string_view text);

// Colours the letters on a button. All but black ones get a dark line round them.
void colourLetters(TextBox& box, Colour colour);
