#include "core/app_events.h"
#include "shell/app.h"
#include "shell/unlucky_server.h"
#include "testing/logged.h"
#include "testing/network_page.h"
#include "testing/person.h"
#include "testing/poor_reception.h"
#include "testing/seldom_drawn.h"
#include <cstdlib>
#include <random>
#include <sstream>

namespace {
constexpr int REACTION = 250; // ms: nobody reacts to a new picture any sooner

// Somebody who has come to play, taps everything twice, and often leaves at once. What he bets, draws, doubles or pays must come
// from a press on what he has seen.
class Impatient final {
public:
    Impatient(unsigned seed, int faults, HeadlessOptions options)
        : m_random(seed)
        , m_platform(makeHeadlessPlatform(std::move(options)))
        , m_reception(*m_platform, m_server.parts)
    {
        if (auto* page = m_platform->hostPage())
            openNetwork(*page, "127.0.0.1");
        m_platform->device().random.seed(seed);
        m_reception.next = [this, faults](const auto&) {
            return faults > 0 && any(faults) == 0 ? PoorReception::Fault(1 + any(4)) : PoorReception::Fault::None;
        };
        m_app.emplace(m_reception);
        m_platform->setFrames(&m_frames.emplace(*m_app));
        m_app->services().link.model.player.on(
            AppEvent::PLAYER_SELECT_BET, m_lifetime, [this](std::int64_t) { m_cost += "bet "; });
        pass(3000);
    }
    ~Impatient() { m_platform->setFrames(nullptr); }

    void step()
    {
        const auto place = choose();
        m_story += "\n" + seenAt(place);
        tap(place, REACTION + any(200));
        tap(place, any(2) ? 60 + any(200) : 300 + any(600));
        if (any(12) == 0)
            m_platform->back();
        if (m_platform->hostPage() && any(4) == 0)
            for (int i = 0; i < 2; ++i) {
                m_platform->key(KeyCode::SPACE);
                pass(50 + 50 * any(6));
            }
        pass(any(3) ? 50 * any(10) : 1000 * any(8));
    }
    int bets() const { return m_bets; }

private:
    int any(int count) { return int(m_random() % unsigned(count)); }
    void pass(int milliseconds)
    {
        for (int left = milliseconds; left > 0; left -= 50) {
            m_platform->pass(50);
            m_server.clock.time += 50;
            m_server.parts->loop.turn();
        }
    }
    Point choose()
    {
        auto& stage = m_app->services().stage;
        std::vector<Point> places;
        for (const auto* label : allOf<Label>(stage))
            for (const auto* word : {"guest account", "OK", "DEAL", "DRAW", "COLLECT", "$50", "Buy", "$1.99"})
                if (label->text().ends_with(word))
                    places.push_back(middleOf(*label));
        if (places.empty() || any(3) == 0)
            for (const auto* button : buttonsOf(stage))
                places.push_back(middleOf(*button));
        const auto size = stage.stageSize();
        const Point anywhere{float(any(int(size.width))), float(any(int(size.height)))};
        return places.empty() || any(10) == 0 ? anywhere : places[std::size_t(any(int(places.size())))];
    }
    // What hears a touch at this place, and what is written on it.
    std::string seenAt(Point place)
    {
        const Node* node = m_app->services().stage.hit(place);
        while (node && !node->hasListener(TOUCH))
            node = node->parent();
        std::ostringstream all;
        all << node << " " << (node ? wordsOn(*node).substr(0, 80) : "");
        return all.str();
    }
    void tap(Point place, int after)
    {
        pass(after - REACTION);
        const auto seen = seenAt(place);
        pass(std::min(after, REACTION));
        const auto there = seenAt(place);
        const LoggedLines log;
        m_cost.clear();
        m_platform->tap(inWindow(m_app->services().stage, place));
        m_platform->pass(17);
        for (const auto* request : {"VPDeal", "VPDraw", "VPDoubleUp", "VPCompleteGame"})
            if (log.contain("[==> sending] " + std::string(request)))
                m_cost += std::string(request) + " ";
        if (log.contain("/buy"))
            m_cost += "payment ";
        m_bets += m_cost.find("VPDeal") != m_cost.npos;
        m_story += " " + m_cost;
        CAPTURE(m_cost);
        CAPTURE(m_story.substr(m_story.size() - std::min<std::size_t>(m_story.size(), 2000)));
        if (!m_cost.empty())
            CHECK(there == seen);
    }

    const PossibleLog m_warnings{"WARN "}, m_errors{"ERROR "};
    std::mt19937 m_random;
    UnluckyServer m_server;
    std::unique_ptr<HeadlessPlatform> m_platform;
    PoorReception m_reception;
    Lifetime m_lifetime;
    std::optional<App> m_app;
    std::optional<SeldomDrawn> m_frames;
    std::string m_story, m_cost; // `m_cost` is what the last tap has led to
    int m_bets = 0;
};
}

// IMPATIENT="7 2000 10" begins with seed 7, takes 2000 steps, and loses about one answer in ten.
TEST_CASE("shell: impatient fingers bet, draw, double and pay nothing that the player has not seen")
{
    unsigned seed = 1;
    int steps = 60, faults = 0;
    if (const char* wanted = std::getenv("IMPATIENT"))
        std::istringstream(wanted) >> seed >> steps >> faults;
    int bets = 0;
    for (const auto& options : {HeadlessOptions{}, HeadlessOptions{.width = 1024, .height = 768, .tablet = true},
             HeadlessOptions{.width = 1024, .height = 830, .arguments = {"--hosted"}}}) {
        CAPTURE(options.width);
        Impatient player(seed, faults, options);
        for (int i = 0; i < steps; ++i)
            player.step();
        bets += player.bets();
    }
    CHECK(bets > 0);
}
