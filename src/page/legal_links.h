#pragma once
#include "display/text_format.h"
#include "page/footer_strip.h"
#include <functional>

// Links to the legal texts of the page. Players who are not in the social network also get a link to the fan page there, which
// the others have in the Ticker.
class LegalLinks final : public FooterStrip {
public:
    LegalLinks(Resources& resources, float width, float backgroundHeight);

private:
    void build() override;
    Node& addLink(std::string text, TextFormat format, std::function<void()> open);
    void openLightbox(std::string_view name); // the page shows a legal text over the game

    float m_backgroundHeight;
};
