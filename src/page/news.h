#pragma once
#include "core/events.h"
#include "core/loop.h"
#include "core/resources.h"
#include <string>
#include <vector>

// The ticker's news, one line after the other. None comes while the app is stopped, or after they could not be fetched.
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
    std::size_t m_next = 0; // goes on when they are fetched anew
    Timer m_fetching, m_telling;
    std::optional<Lifetime> m_question; // the latest: an older answer comes too late
};
