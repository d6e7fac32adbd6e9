#pragma once
#include "core/resources.h"
#include "display/fit_box.h"
#include "display/label.h"

// A text that is aligned in a box of fixed size. It gets smaller if it is too long.
class TextBox : public FitBox {
public:
    enum class Lines { One, Wrapped }; // One: the text breaks only where it has a line break
    TextBox(Resources& resources, Size box, TextFormat format, std::string text = {}, Lines lines = Lines::One);
    ~TextBox() override;

    Label& label() const { return *m_label; } // its size is that of the visible text
    const std::string& text() const { return m_label->text(); }
    void setText(std::string text) { m_label->setText(std::move(text)); }

protected:
    void build() override;
    void measure() override;

    Resources& m_resources;

private:
    Lines m_lines;
    TextRun m_first; // until the label is made
    Label* m_label = nullptr;
};
