#include "poker/options/rules_page.h"
#include "assets/art_files.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/option_list.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "poker/shortcuts.h"

void RulesPage::build()
{
    m_picture = &add(picture(m_resources, m_resources.artFiles.lobbyIcon(m_gameId)));
    m_rules = &add<TextBox>(m_resources, Size{}, plainText(OptionList::subtitleSize(m_resources), 0xFFFFFF, Align::Left),
        m_resources.texts.get(GameRulesMessage::rules(m_gameId)), TextBox::Lines::Wrapped);
    m_rules->setVerticalAlign(VerticalAlign::Top);
    if (m_resources.app.form == FormFactor::Web)
        m_keys = &add<Shortcuts>(m_resources, Shortcuts::Shape::Square);
}

void RulesPage::measure()
{
    const float edge = m_resources.pick(50.f, 50.f, 30.f), gap = m_resources.pick(30.f, 30.f, 20.f);
    const float top = m_resources.pick(100.f, 100.f, 30.f), width = std::min(m_size.width, usableWidth(m_resources)) - 2 * edge;
    const float left = roundHalfUp((m_size.width - width) / 2);
    m_picture->setPosition(left, top);
    const float indent = m_picture->width() + gap;
    m_rules->setPosition(left + indent, top);
    float end = m_size.height - PADDING;
    if (m_keys) {
        m_keys->setWidth(width);
        m_keys->validate();
        end -= m_keys->height() + 2 * PADDING;
    }
    m_rules->setSize(width - indent, end - top);
    if (!m_keys)
        return;
    m_rules->validate();
    const float above = std::max(m_rules->label().height(), m_picture->height());
    m_keys->setPosition(left, roundHalfUp(top + above + 2 * PADDING));
}
