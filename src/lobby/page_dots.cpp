#include "lobby/page_dots.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "lobby/art_names.h"
#include "sound/audio_manager.h"

namespace {
constexpr float GAP = 6;
}

float PageDots::dotSize(const Resources& resources)
{
    return resources.assets.texture(Art::LOBBY_WEB_INDICATOR_SELECTED)->size.height;
}

void PageDots::build()
{
    setHandCursor(true);
    m_scroller.on(SCROLL, lifetime(), [this] { show(); });
    on(TOUCH, lifetime(), [this](const TouchEvent& event) {
        if (const auto* touch = event.find(TouchPhase::Ended); touch && contains(touch->position))
            turn(*touch);
    });
    show();
}

void PageDots::show()
{
    const float step = dotSize(m_resources) + GAP;
    if (const int pages = m_scroller.pageCount(); std::exchange(m_pages, pages) != pages) {
        removeChildren();
        for (int i = 0; i < pages; ++i)
            add(picture(m_resources, Art::LOBBY_WEB_INDICATOR_UNSELECTED)).setPosition(PADDING + float(i) * step, PADDING);
        m_current = &add(picture(m_resources, Art::LOBBY_WEB_INDICATOR_SELECTED));
        m_current->setY(PADDING);
        resize({float(pages) * step - GAP + 2 * PADDING, dotSize(m_resources) + 2 * PADDING});
        setVisible(pages > 1);
    }
    m_current->setX(PADDING + float(m_scroller.page()) * step);
}

void PageDots::turn(const Touch& touch)
{
    const float step = dotSize(m_resources) + GAP;
    // A press belongs to a dot up to the middle of the gap beside it.
    const int page = std::clamp(int((fromStage(touch.position).x - PADDING + GAP / 2) / step), 0, m_pages - 1);
    if (page == m_scroller.page())
        return;
    m_resources.audio.play(AppSound::ICON_SNAP);
    m_scroller.glideToPage(page);
}
