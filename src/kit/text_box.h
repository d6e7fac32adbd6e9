#pragma once
#include "core/resources.h"
#include "display/fit_box.h"
#include "display/label.h"

// A text in a box of fixed size, in which it is aligned. What is too long gets smaller.
class TextBox : public FitBox {
public:
    enum class Lines { One, Wrapped }; // One: it breaks only where the text says so
    TextBox(Resources& resources, Size box, TextFormat format, std::string text = {}, Lines lines = Lines::One);
    ~TextBox() override;

    Label& label() const { return *m_label; } // its size is that of what is seen
    const std::string& text() const { return m_label->text(); }
    void setText(std::string text) { m_label->setText(std::move(text)); }

protected:
    void build() override;
    void measure() override;

    Resources& m_resources;

private:
    Lines m_lines;
    TextRun m_first;
    Label* m_label = nullptr;
};
