#include "page/news.h"
#include "core/languages.h"
#include "core/text.h"
#include "core/texts.h"
#include "kit/text_keys.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/activation.h"
#include "services/rest/page_records.h"

News::News(Resources& resources)
    : m_resources(resources)
    , m_fetching(resources.platform.loop())
    , m_telling(resources.platform.loop())
{
    resources.activation.on(Activation::STARTED, m_lifetime, [this] { start(); });
    resources.activation.on(Activation::STOPPED, m_lifetime, [this] { stop(); });
    if (resources.activation.isRunning())
        start();
}

void News::start()
{
    constexpr int Milliseconds = 5 * 60'000;
    m_fetching.every(Milliseconds, [this] { fetch(); });
    fetch();
}

void News::stop()
{
    m_fetching.stop();
    m_telling.stop();
    m_question.reset();
}

void News::fetch()
{
    m_telling.stop();
    m_question.emplace();
    const TickerQuestion question{m_resources.languages.current(), m_resources.app.applicationId()};
    m_resources.rest.find<std::vector<std::string>>(question, *m_question, [this](const Result<std::vector<std::string>>& lines) {
        if (!lines)
            return;
        m_lines = *lines;
        if (m_lines.empty())
            return;
        constexpr int Milliseconds = 5000;
        m_telling.every(Milliseconds, [this] { tellNext(); });
        tellNext();
    });
}

void News::tellNext()
{
    if (m_next >= m_lines.size())
        m_next = 0;
    const auto spins = std::to_string(std::max(0, m_resources.model.player.lobbySpins));
    // A line is a text or the key of a text. "[[spins]]" and "{SPINS}" both stand for the number.
    const auto line = replaceAll(m_lines[m_next++], "[[spins]]", spins);
    dispatch(LINE, m_resources.texts.get(line, {{std::string(Placeholder::SPINS), spins}}));
}
