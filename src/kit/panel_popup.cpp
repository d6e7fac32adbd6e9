#include "kit/panel_popup.h"
#include "core/texts.h"
#include "display/filters.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/buttons.h"
#include "kit/keys.h"
#include "kit/measures.h"
#include "kit/text_keys.h"
#include "platform/platform.h"
#include "services/activation.h"
#include <cmath>

PanelPopup::PanelPopup(Resources& resources, const PanelLook& look)
    : Popup(resources, look.closesAfter > 0 ? look.sound : "")
    , m_look(look)
    , m_style(resources)
    , m_size(look.size)
    , m_top(m_style.border)
    , m_bottom(resources.pick(m_style.border, m_style.border, m_style.footer))
    , m_untilClosed(resources.platform.loop())
{
}

void PanelPopup::build()
{
    Popup::build();
    add(popupShade(m_resources));
    addPanel();
    if (m_look.hasClose)
        addCloser();
    m_resources.keys.on(*this, [this](const KeyEvent& event) {
        if (event.code == Keys::PRESS)
            closeUnlessBusy();
    });
    if (m_look.closesByTouch)
        m_panel->on(TOUCH, lifetime(), [this](const TouchEvent& event) {
            // The touch is on the panel and not on a button or anything else that listens to touches.
            const auto isOwn = [this](const Touch* touch) {
                const Node* node = touch ? touch->target : nullptr;
                while (node && node != m_panel && !node->hasListener(TOUCH))
                    node = node->parent();
                return node == m_panel;
            };
            m_panel->setAlpha(isOwn(event.held()) ? 0.8f : 1);
            if (isOwn(event.find(TouchPhase::Ended)))
                closeUnlessBusy();
        });
    if (m_look.closesAfter > 0) {
        on(ADDED_TO_STAGE, lifetime(), [this] { countTime(); });
        for (const auto& event : {Activation::STARTED, Activation::STOPPED})
            m_resources.activation.on(event, lifetime(), [this] { countTime(); });
    }
}

void PanelPopup::addCloser()
{
    if (m_resources.app.form == FormFactor::Web) {
        auto& next
            = setCloser(m_panel->add(textButton(m_resources, m_resources.texts.get(GeneralUIMessage::BUTTON_CONTINUE), 8)));
        next.setSize(110, 22);
        next.setPosition(
            roundHalfUp((m_size.width - next.width()) / 2), m_size.height + m_style.footerMiddle - next.height() / 2);
        return;
    }
    auto& close = setCloser(add(closeButton(m_resources)));
    const float right = (m_resources.stage.stageSize().width + usableWidth(m_resources)) / 2;
    close.setPosition(std::ceil(right - close.width() - PADDING), PADDING);
}

void PanelPopup::countTime()
{
    const auto now = m_resources.platform.loop().clock().now();
    const bool counts = stage() && m_resources.activation.isRunning();
    if (counts == m_untilClosed.isRunning())
        return;
    if (counts) {
        m_since = now;
        m_untilClosed.once(m_look.closesAfter, [this] { closeUnlessBusy(); });
    } else {
        m_look.closesAfter -= int(now - m_since);
        m_untilClosed.stop();
    }
}

void PanelPopup::addPanel()
{
    if (m_look.hasTitle && m_style.hasStripes) {
        m_size.height += m_style.stripe;
        m_titlePlace = {0, 0, m_size.width, m_style.stripe};
    } else if (m_look.hasTitle) {
        m_top = m_resources.pick(63.f, 52.f, 40.f);
        m_titlePlace = {0, -m_top, m_size.width, m_top};
    }
    m_panel = &add<Node>();
    m_panel->setPosition(roundHalfUp((m_resources.stage.stageSize().width - m_size.width) / 2),
        m_top + middleTop(m_resources, m_size.height + m_top + m_bottom));
    m_background = &m_panel->add<Node>();
    m_background->add<Box>(m_size.width, m_size.height, Colour{0});
    m_background->add(tiles(m_resources, m_look.fill)).setSize(m_size.width, m_size.height);
    if (m_look.hasTitle && m_style.hasStripes) {
        m_background->add(panel(m_resources, Art::FULLSCREEN_POPUP_STRIPE, Insets{2, 2, 0, 0}))
            .setSize(m_size.width, m_style.stripe);
    }
    addFrame();
    m_background->setEffect(dropShadow(10, DOWN_RIGHT, 0, 1, 16));
    m_contents = &m_panel->add<Node>();
}

void PanelPopup::addFrame()
{
    const auto texture = m_resources.assets.texture(m_look.frame);
    const float edge = m_resources.pick(88.f, 105.f, 68.f); // the picture's edge, which is not stretched
    constexpr float Middle = 5; // at least so much of the picture is stretched
    const float side = std::min(edge, std::floor((texture->size.width - Middle) / 2));
    const float below = m_resources.pick(edge, edge, m_bottom + PopupStyle::FOOTER_LINE);
    auto& frame = m_background->add(panel(m_resources, m_look.frame, Insets{side, edge, side, below}));
    frame.setTouchable(false);
    frame.setPosition(-m_style.border, -m_top);
    frame.setSize(m_size.width + 2 * m_style.border, m_size.height + m_top + m_bottom);
}

void PanelPopup::addBehindFrame(std::unique_ptr<Node> picture)
{
    picture->setPosition(std::ceil(m_size.width - picture->width()), std::max(0.f, std::ceil(m_size.height - picture->height())));
    const auto frame = m_background->children().size() - 1; // addFrame() has added it last
    m_background->insert(std::move(picture), frame);
}

void PanelPopup::goBack()
{
    if (closer() || m_look.closesByTouch)
        closeUnlessBusy();
}
