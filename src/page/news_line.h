#pragma once
#include "controls/control.h"
#include "kit/text_box.h"

// Shows one line of text. The next one drops in from above and pushes the old one out below.
class NewsLine final : public Control {
public:
    NewsLine(Resources& resources, Size size)
        : m_resources(resources)
    {
        m_size = size;
    }
    void show(std::string text);

private:
    Resources& m_resources;
    TextBox *m_shown = nullptr, *m_leaving = nullptr;
    std::optional<Lifetime> m_slide;
};
