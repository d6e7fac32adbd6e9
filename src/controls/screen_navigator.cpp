#include "controls/screen_navigator.h"
#include "display/motion.h"
#include "display/stage.h"
#include <cassert>

void ScreenNavigator::show(const std::string& id)
{
    const auto found = std::find_if(m_screens.begin(), m_screens.end(), [&](const Screen& screen) { return screen.id == id; });
    assert(found != m_screens.end());
    const int index = int(found - m_screens.begin());
    if (index == m_index)
        return;
    const float side = index > m_index ? 1 : -1;
    m_index = index;
    if (m_leaving)
        m_leaving->remove();
    m_leaving = m_screen;
    auto screen = found->make();
    screen->setSize(m_size.width, m_size.height); // before it is on the stage, where it may scroll to what it shows first
    m_screen = &add(std::move(screen));

    const auto place = [this, side](float toGo) {
        m_screen->setX(roundHalfUp(side * toGo));
        m_leaving->setX(roundHalfUp(side * (toGo - m_size.width)));
    };
    const auto finish = [this] { std::exchange(m_leaving, nullptr)->remove(); };
    if (!m_leaving)
        return;
    m_leaving->setTouchable(false);
    m_slide.emplace();
    if (!stage())
        return finish();
    place(m_size.width);
    stage()->motion().tween(*m_slide, {.seconds = 0.25, .ease = Ease::Out}, m_size.width, 0, place, finish);
}

const std::string& ScreenNavigator::shown() const
{
    static const std::string none;
    return m_index < 0 ? none : m_screens[std::size_t(m_index)].id;
}

void ScreenNavigator::measure()
{
    setClip(ownBounds());
    if (m_screen)
        m_screen->setSize(m_size.width, m_size.height);
}
