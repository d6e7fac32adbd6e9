#include "poker/table/card_front_held.h"
#include "core/texts.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"

void CardFrontHeld::build()
{
    constexpr float FontSize = 32;
    auto& resources = m_look.resources;
    setTouchable(false);
    const auto& badge = add(picture(resources, TableArt::BACKGROUND_HELD));
    m_text = &add<TextBox>(resources, Size{badge.width() - 30, badge.height() - 10}, boldText(FontSize));
    m_text->setPosition(15, 5);
    setText(HandGenericMessage::HELD);
    const auto colour = [this] { m_text->label().setColour(m_look.colours.colour("Held")); };
    resources.skin.on(RESKIN, lifetime(), colour);
    colour();
}

void CardFrontHeld::setText(std::string_view key)
{
    m_text->setText(m_look.resources.texts.get(key));
}
