#pragma once
#include "core/resources.h"
#include "kit/form.h"
#include "kit/text_box.h"

// A titled field of an account's form.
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
    const std::string& title() const { return m_title; }
    TextInput& input() const { return *m_input; }

private:
    void build() override;

    Resources& m_resources;
    std::string m_title;
    Kind m_kind;
    Look m_look;
    TextInput* m_input = nullptr;
};

namespace PasswordLength {
inline constexpr int LEAST = 8, MOST = 20; // characters
}
bool isLongEnough(std::string_view password);

// Where the rows of a form begin, which together take `height` of the room from `top` to `bottom`: at the top or, if much room is
// free, nearer to the middle.
float firstRow(float top, float bottom, float height);

// Makes the button that sends a form; `text` is the key of its text.
std::unique_ptr<Button> submitButton(Resources& resources, std::string_view text);

// What such fields must hold before their form can be sent.
FormEntry filled(const FormField& field, const Texts& texts);
FormEntry longEnough(const FormField& password, const Texts& texts);
FormEntry repeated(const FormField& password, const FormField& again, const Texts& texts);
