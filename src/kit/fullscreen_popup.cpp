#include "kit/fullscreen_popup.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_keys.h"
#include <cmath>

FullscreenPopup::FullscreenPopup(Resources& resources, const PopupSetup& setup)
    : Popup(resources, setup.sound)
    , m_setup(setup)
    , m_style(resources)
{
}

void FullscreenPopup::build()
{
    Popup::build();
    m_background = &add<PopupBackground>(m_resources, m_style, m_setup);
    m_contents = &add<Node>();
    m_contents->setPosition(m_background->contents().x, m_background->contents().y);
    m_roomEnd = size().height;
    if (m_setup.closing != PopupSetup::Closing::None)
        addCloser();
}

void FullscreenPopup::addCloser()
{
    const auto [left, top, width, height] = m_background->contents();
    if (m_setup.closing == PopupSetup::Closing::Ok && m_background->isWindow()) {
        auto& ok = setCloser(m_contents->add(
            textButton(m_resources, m_resources.texts.get(GeneralUIMessage::BUTTON_OK), buttonFontSize(m_resources))));
        ok.setSize(m_style.buttonWidth, m_style.buttonHeight);
        placeLow(ok);
    } else {
        auto& cross = setCloser(add(closeButton(m_resources)));
        // On a wide stage, the cross does not stand at the edge, but where the usable width ends.
        const float right = std::floor(std::min((width + usableWidth(m_resources)) / 2, width));
        const float inset = m_background->hasStripe() // the cross stands in the stripe
            ? std::min(m_style.closeInset, std::floor((m_style.stripe - cross.height()) / 2))
            : m_style.closeInset;
        cross.setPosition(left + std::ceil(right - cross.width() - inset), top + inset);
    }
}

float FullscreenPopup::textWidth() const
{
    return std::min(size().width - 4 * PADDING, usableWidth(m_resources) - 10 * PADDING);
}

void FullscreenPopup::placeLow(Button& button)
{
    const float inset = m_background->isWindow() ? m_resources.pick(15.f, 30.f, 8.f) : m_style.titleTop;
    const float y = m_background->hasFooter() ? roundHalfUp(size().height + m_style.footerMiddle - button.height() / 2)
                                              : size().height - button.height() - inset;
    button.setPosition(roundHalfUp((size().width - button.width()) / 2), y);
    m_roomEnd = std::min(m_roomEnd, y);
}

void FullscreenPopup::lightUp(const Node& picture)
{
    if (!m_resources.assets.findTexture(Art::FULLSCREEN_POPUP_RAYS)) // before the art has loaded
        return;
    auto& rays = m_contents->insert(::picture(m_resources, Art::FULLSCREEN_POPUP_RAYS), 0);
    rays.setTouchable(false);
    const float side = std::min(size().width, size().height);
    rays.setScale(side / rays.width());
    rays.setPosition(picture.x() + (picture.width() - side) / 2, picture.y() + (picture.height() - side) / 2);
}

TextBox& FullscreenPopup::addTitle(std::string text, TextFormat format, TextBox::Lines lines)
{
    const float width = std::min(textWidth(), size().width - 2 * m_style.decoration);
    const float height = lines == TextBox::Lines::One ? std::floor(1.2f * format.size) : m_style.contentsTop - m_style.titleTop;
    auto& title = m_contents->add<TextBox>(m_resources, Size{width, height}, std::move(format), std::move(text), lines);
    title.setPosition(roundHalfUp((size().width - width) / 2),
        m_background->hasStripe() ? roundHalfUp((m_style.stripe - height) / 2) : m_style.titleTop);
    if (!m_background->hasStripe())
        title.setVerticalAlign(VerticalAlign::Top);
    return title;
}
