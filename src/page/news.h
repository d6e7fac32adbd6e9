#pragma once
#include "core/events.h"
#include "core/loop.h"
#include "core/resources.h"
#include <string>
#include <vector>

// Gives the news for the ticker, one line after the other. No line comes while the app is stopped, or after the news could not
// be fetched.
class News final : public EventDispatcher {
public:
    static constexpr EventType<std::string> LINE{"newsLine"};

    explicit News(Resources& resources);

private:
    void start();
    void stop();
    void fetch();
    void tellNext();

    Resources& m_resources;
    Lifetime m_lifetime;
    std::vector<std::string> m_lines;
    std::size_t m_next = 0; // keeps its value when the news is fetched again
    Timer m_fetching, m_telling;
    std::optional<Lifetime> m_question; // the latest request; the answer to an older one is ignored
};
