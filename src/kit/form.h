#pragma once
#include "controls/button.h"
#include "controls/text_input.h"
#include "core/resources.h"

// One line to write in, on a panel that lights up meanwhile.
std::unique_ptr<TextInput> textField(
    Resources& resources, TextFormat format, TextInputKind kind, std::string_view art, float edge, Colour tint = 0xFFFFFF);

struct FormEntry {
    TextInput& field;
    std::function<bool()> isValid;
    std::string fault = {}; // what to tell who leaves it while it is not valid; empty: it speaks for itself
};

// `submit` can be pressed while all fields are valid. Return leads to the next field and from the last one presses it; Tab goes
// round. `tell` shows what is wrong after a field was left, and with an empty text that nothing is any more.
void connectForm(Button& submit, std::vector<FormEntry> entries, std::function<void(const std::string& fault)> tell);
