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
// round. `tell` shows the fault of the field that was left last, and with an empty text that there is none any more.
void connectForm(Button& submit, std::vector<FormEntry> entries, std::function<void(const std::string& fault)> tell);
