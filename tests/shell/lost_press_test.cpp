#include "poker/round.h"
#include "popups/text_keys.h"
#include "shell/player_phone.h"
#include "testing/logged.h"
#include "testing/practice_world.h"

namespace {
constexpr int GAME = 8;
constexpr std::int64_t BET = 500;
using practice::PlayedHand;
enum class Press { Deal, Draw, DoubleUp, Reveal, Collect };
constexpr Press PRESSES[]{Press::Deal, Press::Draw, Press::DoubleUp, Press::Reveal, Press::Collect};

// A player on a train, at a table that shows nothing: cards turn at once.
struct Traveller {
    Traveller()
    {
        phone.comeAsGuest();
        phone.pass(3);
        resources.server.send(
            VPInitRequest{GAME}, owner, [this](const VPInitResponse& reply) { rows = Paylines(reply.paylines); });
        phone.pass(1);
        resources.model.player.vpConfig.doubleUpEnabled = true;
        const auto hear = [this](auto event, void (Round::*next)()) {
            round->on(
                event, owner, [this, next] { resources.platform.loop().nextFrame(owner, [this, next] { ((*round).*next)(); }); });
        };
        round.emplace(look, GAME, rows);
        hear(Round::DEALT, &Round::turned);
        hear(Round::DRAWN, &Round::turned);
        hear(Round::DOUBLE_UP_DEALT, &Round::turned);
        hear(Round::DECIDED, &Round::turned);
        hear(Round::COLLECTED, &Round::finish);
        hear(Round::FAILED, &Round::goOn);
    }
    void press(Press what) { what == Press::DoubleUp ? round->doubleUp() : round->press(BET); }
    // From any moment to that in which he can press this.
    void playTo(Press what)
    {
        const auto next = [this](Press step) {
            if (!round->canPress())
                round->hold({3});
            press(step);
            phone.pass(1);
        };
        for (int presses = 0; !round->canChangeBet() && presses < 5; ++presses)
            next(Press::Collect);
        server.parts->casino.cardsForNextDeal[phone.userId()] = {9, 22, 1, 15, 29, 3, 17, 31, 45, 20}; // a pair of jacks
        if (what != Press::Deal)
            next(Press::Deal), round->hold({0, 1});
        if (what > Press::Draw)
            next(Press::Draw);
        if (what == Press::Reveal)
            next(Press::DoubleUp), round->hold({3});
    }
    std::vector<PlayedHand> hands()
    {
        return server.parts->casino.data.all<PlayedHand>("user = ? ORDER BY rowid", phone.userId());
    }
    // What a press can change on the server.
    auto stand()
    {
        const auto all = hands();
        const auto last = all.empty() ? PlayedHand() : all.back();
        return std::tuple(all.size(), last.stage, last.closedAt);
    }
    // If the server keeps his hand for the session that is lost, he gets it with DEAL, as soon as that session has ended.
    void awaitHand()
    {
        const auto all = hands();
        if (all.empty() || all.back().closedAt > 0 || !round->canChangeBet())
            return;
        const auto& free = resources.model.catalogue.byId(GAME)->incomplete();
        for (int waits = 0; free.empty() && waits < 50; ++waits)
            phone.pass(5);
        press(Press::Deal);
        phone.pass(1);
    }
    void setActive(bool isActive) { resources.platform.window().dispatch(isActive ? ACTIVATE : DEACTIVATE); }
    void closeLink() // at the server's end
    {
        for (auto* session : server.parts->casino.sessions.of(phone.userId()))
            if (session->peer)
                server.parts->game.drop(*session->peer);
    }
    // The table shows the hand as the server has it, and the balance is the same.
    void checkTable()
    {
        using Step = Round::Step;
        constexpr Step Steps[]{Step::Draw, Step::Collect, Step::Reveal, Step::Collect}; // by the stage
        const auto all = hands();
        const bool isOpen = !all.empty() && all.back().closedAt == 0;
        CHECK_FALSE(round->isWaiting());
        CHECK(round->step() == (isOpen ? Steps[all.back().stage] : Step::Deal));
        CHECK((round->step() == Step::Reveal ? round->stake() : round->win()) == (isOpen ? all.back().stands : 0));
        CHECK(resources.model.player.credits() == server.parts->casino.player(phone.userId()).balance);
    }

    const PossibleLog warnings{"WARN "}, errors{"ERROR "};
    UnluckyServer server;
    TemporaryFolder folder;
    PlayerPhone phone{server, (folder.path / "phone").string()};
    Resources& resources = phone.services().resources;
    Lifetime owner;
    TableFiles files{
        resources.app, resources.config, resources.languages, resources.settings, resources.assets, resources.model.player};
    TableLook look{resources, resources.skin, files};
    Paylines rows;
    std::optional<Round> round;
};
}

TEST_CASE("shell: what the player presses as his link is lost happens soon and once, or not at all")
{
    using Fault = PoorReception::Fault;
    const BothManners manners;
    Traveller ann;
    for (const auto press : PRESSES)
        for (const auto fault : {Fault::None, Fault::NoReception, Fault::LostAnswer}) // None: the game knows of the loss already
            for (const int seconds : {5, 50, 600})
                for (const bool leavesApp : {false, true}) {
                    CAPTURE(int(press));
                    CAPTURE(int(fault));
                    CAPTURE(seconds);
                    CAPTURE(leavesApp);
                    ann.playTo(press);
                    const auto before = ann.stand();
                    ann.phone.troubles = {{"", fault == Fault::None ? Fault::NoReception : fault, true}};
                    if (fault == Fault::None) {
                        ann.setActive(false);
                        ann.closeLink();
                        ann.phone.pass(1);
                        ann.setActive(true);
                    }
                    ann.press(press);
                    ann.phone.pass(2);
                    ann.setActive(!leavesApp);
                    ann.phone.pass(seconds);
                    const auto meanwhile = ann.stand();
                    ann.phone.troubles.clear();
                    ann.setActive(true);
                    if (ann.phone.sees(PopupMessage::DISCONNECT_BUTTON))
                        ann.phone.press(PopupMessage::DISCONNECT_BUTTON);
                    ann.phone.pass(40);
                    if (manners.isLiteral)
                        ann.awaitHand();
                    ann.checkTable();
                    CHECK(std::get<0>(ann.stand()) <= std::get<0>(before) + (press == Press::Deal));
                    const bool isLostDeal = press == Press::Deal && fault == Fault::NoReception; // it could have arrived
                    if (seconds == 5)
                        CHECK((ann.stand() != before) == !isLostDeal);
                    else if (press == Press::Deal || press == Press::DoubleUp) // these put credits at stake
                        CHECK(ann.stand() == meanwhile);
                }
}
