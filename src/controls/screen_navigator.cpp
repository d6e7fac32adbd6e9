#include "controls/screen_navigator.h"
#include "display/motion.h"
#include "display/stage.h"

void ScreenNavigator::show(int index)
{
    if (index == m_index)
        return;
    const float side = index > m_index ? 1 : -1;
    m_index = index;
    if (m_leaving)
        m_leaving->remove();
    m_leaving = m_screen;
    auto screen = m_screens.at(std::size_t(index))();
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

void ScreenNavigator::measure()
{
    setClip(ownBounds());
    if (m_screen)
        m_screen->setSize(m_size.width, m_size.height);
}
