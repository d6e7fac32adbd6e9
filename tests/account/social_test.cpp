#include "account/social_login.h"
#include "testing/game_app.h"

namespace {
// A social network that logs the player in through its own app.
struct Away final : SocialExtension {
    std::function<void(bool)> back;
    bool isSupported() const override { return true; }
    bool isLoggedIn() const override { return false; }
    std::string accessToken() const override { return "token"; }
    void logIn(const std::string&, std::function<void(bool)> done) override { back = std::move(done); }
    void fetchProfile(std::function<void(std::optional<Profile>)> done) override { done(Profile{"7", "Ann Smith", ""}); }
    void logOut() override { }
    void checkForPublishPermission(const Lifetime&, Done) override { }
    void postToFeed(const FeedPost&) override { }
    void uploadImage(const std::string&, const Bytes&, const Lifetime&, Done) override { }
};
}

TEST_CASE("account: a social login is answered once, at the latest five seconds after the player's return")
{
    GameApp game;
    Away network;
    auto& identity = game.services.identity;
    SocialLogin login(network, identity, game.services.activation, game.platform->loop());
    std::string answers;
    const auto leave = [&] {
        login.logIn("app", [&](bool success) { answers += success ? 'Y' : 'N'; });
        game.platform->setActive(false);
        game.platform->pass(60'000);
        game.platform->setActive(true);
        game.platform->pass(4900);
    };
    leave();
    network.back(true);
    game.platform->pass(1000);
    CHECK(answers == "Y");
    CHECK(identity.social.name == "Ann Smith");
    leave();
    game.platform->pass(200);
    network.back(true);
    CHECK(answers == "YN");
    leave();
    login.logOut();
    login.logIn("app", [&](bool) { answers += '?'; }); // the time limit of the login before does not end this one
    game.platform->pass(200);
    CHECK(answers == "YN");
    leave();
    game.platform->setActive(false); // he looks up his password, and goes there again
    game.platform->pass(60'000);
    game.platform->setActive(true);
    network.back(true);
    CHECK(answers == "YNY");
}
