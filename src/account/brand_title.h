#pragma once
#include "controls/control.h"
#include "kit/popup_style.h"

// A title with Nolvar's logo in place of the word that begins with "\v". Without such a word, the logo stands at the end.
class BrandTitle final : public Control {
public:
    BrandTitle(Resources& resources, const PopupStyle& style, std::string text)
        : m_resources(resources)
        , m_style(style)
        , m_text(std::move(text))
    {
    }

private:
    void build() override;

    Resources& m_resources;
    const PopupStyle& m_style;
    std::string m_text;
};
