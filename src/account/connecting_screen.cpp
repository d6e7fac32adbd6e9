#include "account/connecting_screen.h"
#include "kit/fade.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"

void ConnectingScreen::build()
{
    LoadingScreen::build();
    constexpr float Height = 45; // from its top to the lower edge
    auto& text = contents().add<TextBox>(m_resources, Size{columnWidth(), Height}, boldText(20), m_text);
    text.setPosition(roundHalfUp((size().width - columnWidth()) / 2), size().height - Height);
    text.setVerticalAlign(VerticalAlign::Top);
    on(ADDED_TO_STAGE, lifetime(), [this] {
        constexpr double Delay = 0.3; // seconds
        for (const auto& part : children())
            fadeIn(*part, Delay);
    });
}
