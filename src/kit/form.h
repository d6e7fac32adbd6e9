#pragma once
#include "controls/button.h"
#include "controls/text_input.h"
#include "core/resources.h"

// Makes a field for one line of text, on a panel that lights up while the player writes.
std::unique_ptr<TextInput> textField(
    Resources& resources, TextFormat format, TextInputKind kind, std::string_view art, float edge, Colour tint = 0xFFFFFF);

struct FormEntry {
    TextInput& field;
    std::function<bool()> isValid;
    std::string fault; // what to tell the player while the field is not valid
};

// Enables `submit` while all fields are valid. The Return key leads to the next field, and presses `submit` in the last one;
// Tab leads from the last field to the first again.
//
// `tell` is called with the first fault when the player leaves a field, but not for the fields after the last one that he has
// filled in: he is still on his way to these. Return in the last field and a touch of the disabled button tell of them, too.
// `tell` is called with an empty text as soon as that fault is mended.
void connectForm(Button& submit, std::vector<FormEntry> entries, std::function<void(const std::string& fault)> tell);
