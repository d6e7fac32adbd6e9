#include "page/news_line.h"
#include "assets/skin.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/text_formats.h"

void NewsLine::show(std::string text)
{
    if (m_leaving)
        m_leaving->remove();
    m_leaving = m_shown;
    const auto format = boldText(9, m_resources.skin.colour("FooterTickerMessage"));
    m_shown = &add<TextBox>(m_resources, m_size, format, std::move(text));

    const float height = m_size.height, from = m_leaving ? m_leaving->y() : 0;
    const auto place = [this, height, from](float part) {
        m_shown->setY(height * (part - 1));
        if (m_leaving)
            m_leaving->setY(from + (height - from) * part);
    };
    place(0);
    m_slide.emplace();
    m_resources.stage.motion().tween(*m_slide, {.seconds = 1}, 0, 1, place, [this] {
        if (const auto gone = std::exchange(m_leaving, nullptr))
            gone->remove();
    });
}
