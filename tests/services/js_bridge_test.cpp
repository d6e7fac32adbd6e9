#include "platform/headless/headless.h"
#include "services/browser/page_functions.h"
#include "testing/logged.h"
#include <doctest/doctest.h>

namespace {
using Texts = std::vector<std::string>;

struct HostedGame {
    explicit HostedGame(bool isHosted = true)
        : platform(makeHeadlessPlatform({.arguments = {isHosted ? "--hosted" : "--alone"}}))
        , bridge(platform->hostPage(), platform->loop())
    {
    }
    void ask(const Lifetime& asker, const PageFunction<std::string>& function = PageCall::GET_FAN_PAGE)
    {
        bridge.call(function, asker, [this](const std::optional<std::string>& answer) { heard.push_back(answer.value_or("-")); });
    }
    void turn() { platform->pass(50); }

    std::unique_ptr<HeadlessPlatform> platform;
    HeadlessPage* page = platform->hostPage();
    JSBridge bridge;
    Lifetime owner;
    Texts heard;
};
}

TEST_CASE("services: calls of one function wait for each other; the page sees its name, the arguments and whom to call back")
{
    HostedGame guest;
    guest.page->functions = {{"FacebookServices.Likes.getFanPage", [](const std::string&) { return "null"; }},
        {"FacebookServices.Likes.triggerFBLike", [](const std::string&) { return "\"lobby\""; }}};
    guest.ask(guest.owner);
    guest.ask(guest.owner);
    guest.bridge.call(
        PageCall::LIKE, guest.owner, [&](const std::optional<std::string>& answer) { guest.heard.push_back(*answer); }, "lobby",
        std::int64_t(1) << 40);
    guest.turn();
    CHECK(guest.page->calls
        == Texts{R"(FacebookServices.Likes.getFanPage["LikesgetFanPage_1"])",
            R"(FacebookServices.Likes.triggerFBLike["lobby",1099511627776,"LikestriggerFBLike_3"])"});
    CHECK(guest.heard == Texts{"lobby"});

    CHECK(guest.page->callGame("LikesgetFanPage_1", "[\"1\"]"));
    CHECK_FALSE(guest.page->callGame("LikesgetFanPage_1", "[\"0\"]")); // once
    guest.turn();
    CHECK(guest.heard == Texts{"lobby", "1"});
    CHECK(guest.page->calls.back() == R"(FacebookServices.Likes.getFanPage["LikesgetFanPage_2"])");
}

TEST_CASE("services: whatever the page answers, its caller hears it once, and nothing that is of another kind")
{
    static HostedGame* asked;
    const auto callBack = [](const std::string& given) {
        const auto id = given.substr(2, given.size() - 4);
        asked->page->callGame(id, "[\"called\"]");
    };
    const struct {
        HeadlessPage::Script script;
        Texts heard;
        bool isFailure = false;
    } cases[]{
        {[](const std::string&) { return "\"1\""; }, {"1"}},
        {[](const std::string&) { return "7"; }, {"7"}},
        {[](const std::string&) { return "{\"a\":1}"; }, {"-"}},
        {[](const std::string&) { return "0"; }, {}},
        {[](const std::string&) { return "\"\""; }, {}},
        {[](const std::string&) -> std::string { throw std::runtime_error("no"); }, {"-"}, true},
        {{}, {"-"}, true}, // no such function
        {[&](const std::string& given) { return callBack(given), "null"; }, {"called"}},
        {[&](const std::string& given) { return callBack(given), "\"returned\""; }, {"called"}},
        {[&](const std::string& given) -> std::string { callBack(given), throw std::runtime_error("no"); }, {"called"}, true},
    };
    for (const auto& one : cases) {
        INFO("script ", &one - cases);
        const auto failure
            = one.isFailure ? std::make_unique<ExpectedLog>("Cannot call: FacebookServices.Likes.getFanPage") : nullptr;
        HostedGame guest;
        asked = &guest;
        if (one.script)
            guest.page->functions["FacebookServices.Likes.getFanPage"] = one.script;
        guest.ask(guest.owner);
        CHECK(guest.heard.empty()); // nothing answers inside the call that asked
        guest.turn();
        CHECK(guest.heard == one.heard);
    }
}

TEST_CASE("services: an answer of several values comes whole or not at all, and a login shows in no log")
{
    const LoggedLines log;
    HostedGame guest;
    guest.page->functions["nolvarAPI.login"] = [](const std::string&) { return "null"; };
    std::vector<std::string> heard;
    const auto ask = [&] {
        guest.bridge.call(
            PageCall::LOG_IN, guest.owner, [&](const std::optional<LoginReply>& reply, const std::optional<std::string>& host) {
                heard.push_back((reply ? reply->loginToken.encryptedToken : "-") + " " + host.value_or("-"));
            });
    };
    ask();
    ask();
    guest.page->callGame("login_1", R"([{"loginToken":{"encryptedToken":"secret"}},"games.example"])");
    guest.turn();
    guest.page->callGame("login_2", R"([{"loginToken":{"encryptedToken":"secret"}}])");
    guest.turn();
    CHECK(heard == Texts{"secret games.example", "- -"});
    CHECK(log.contain("nolvarAPI.login"));
    CHECK_FALSE(log.contain("secret"));
}

TEST_CASE("services: who lost his patience with a silent page asks anew at once; without a page everybody gets an empty answer")
{
    HostedGame guest;
    guest.page->functions["FacebookServices.Likes.getFanPage"] = [](const std::string&) { return "null"; };
    std::optional<Lifetime> first(std::in_place);
    guest.ask(*first);
    first.reset();
    guest.ask(guest.owner);
    CHECK(guest.page->calls.size() == 2);
    CHECK_FALSE(guest.page->callGame("LikesgetFanPage_1", "[\"late\"]"));
    guest.page->callGame("LikesgetFanPage_2", "[\"1\"]");
    guest.turn();
    CHECK(guest.heard == Texts{"1"});

    HostedGame alone(false);
    CHECK_FALSE(alone.bridge.isAvailable());
    alone.ask(alone.owner);
    alone.ask(alone.owner);
    alone.turn();
    CHECK(alone.heard == Texts{"-", "-"});
}

TEST_CASE("services: the invited friends come as a list, or as a list within one")
{
    for (const auto* const answer : {R"({"to":["eva","17"]})", R"({"to":[["eva",17]]})"}) {
        HostedGame guest;
        guest.page->functions["FacebookServices.Invite.FB_InviteFriends"] = [&](const std::string&) { return answer; };
        Texts invited;
        guest.bridge.call(
            PageCall::INVITE_FRIENDS, guest.owner,
            [&](const std::optional<PageCall::InvitedFriends>& friends) { invited = friends->to.all; },
            PageCall::InvitationText{"Come and play", "Invite"});
        guest.turn();
        CHECK(invited == Texts{"eva", "17"});
        CHECK(guest.page->calls[0].find(R"([{"message":"Come and play","title":"Invite"},"InviteFB_InviteFriends_1"])")
            != std::string::npos);
    }
}
