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
    const auto format = [this] { return boldText(FontSize, m_look.colours.colour("Held")); };
    m_text = &add<TextBox>(resources, Size{badge.width() - 30, badge.height() - 10}, format());
    m_text->setPosition(15, 5);
    setHeldButtonLocale(HandGenericMessage::HELD);
    resources.skin.on(RESKIN, lifetime(), [this, format] { m_text->label().setFormat(format()); });
}

void CardFrontHeld::setHeldButtonLocale(std::string_view key)
{
    m_text->setText(m_look.resources.texts.get(key));
}
