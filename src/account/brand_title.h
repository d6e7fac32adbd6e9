#pragma once
#include "controls/control.h"
#include "kit/popup_style.h"

// A title with the brand's logo at the word that begins with "\v", or else behind it.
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
