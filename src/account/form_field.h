#pragma once
#include "controls/button.h"
#include "controls/text_input.h"
#include "core/resources.h"
#include "kit/text_box.h"

// A titled field of an account's form. Raises CHANGE at each edit.
class FormField final : public Control {
public:
    enum class Kind { Text, Email, Password };
    struct Look {
        float titleHeight, titleSize, inputHeight, inputSize, gap; // the sizes are those of fonts
    };
    static constexpr Look LARGE{34, 30, 67, 32, 10}, SMALL{28, 24, 56, 26, 5};

    // `extraGap`: room for another text between title and input.
    FormField(Resources& resources, float width, std::string title, Kind kind, const Look& look = LARGE, float extraGap = 0);

    const std::string& text() const { return m_input->text(); }
    void setText(std::string_view text) { m_input->setText(text); }

private:
    void build() override;

    Resources& m_resources;
    std::string m_title;
    Kind m_kind;
    const Look& m_look;
    TextInput* m_input = nullptr;
};

namespace PasswordLength {
inline constexpr int LEAST = 8, MOST = 20; // characters
}
bool isLongEnough(std::string_view password);

// Where the rows of a form begin that take `height` of the room from `top` to `bottom`: at its top, but in a high one nearer to
// its middle.
float firstRow(float top, float bottom, float height);

// Sends a form; `text` is the key of its text.
std::unique_ptr<Button> submitButton(Resources& resources, std::string_view text);
// The button can be pressed while the form is valid.
void enableWhileValid(Button& button, std::initializer_list<FormField*> fields, std::function<bool()> isValid);
