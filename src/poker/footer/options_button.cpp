#include "poker/footer/options_button.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/screens.h"
#include "kit/text_formats.h"
#include "poker/footer/footer_style.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"

void OptionsButton::build()
{
    ClickButton::build();
    setPanel(TableArt::BUTTON_SPEED); // the speed button has the same panel
    setSize(m_wanted.width, m_wanted.height);
    auto& text = add<TextBox>(m_resources, Size{m_wanted.width - PADDING, m_wanted.height}, boldText(12),
        m_resources.texts.get(MeterPanelMessage::BUTTON_OPTIONS));
    text.setX(PADDING / 2);
    text.setTouchable(false);
    const auto colour = [this, &text] { colourLetters(text, m_look.colours.colour("FooterButtonText")); };
    m_resources.skin.on(RESKIN, lifetime(), colour);
    colour();
    on(TRIGGERED, lifetime(), [this] { m_resources.screens.dispatch(Screens::OPTIONS, std::nullopt); });
}
