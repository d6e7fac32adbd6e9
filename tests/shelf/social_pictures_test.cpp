#include "platform/headless/headless.h"
#include "shelf/slow_http.h"
#include "shelf/social/facebook_pictures.h"
#include "testing/logged.h"
#include <fstream>

namespace {
struct Pictures : Loading {
    std::unique_ptr<HeadlessPlatform> platform = makeHeadlessPlatform({.arguments = {"--hosted"}});
    HeadlessPage* page = platform->hostPage();
    JSBridge bridge{page, platform->loop()};
    std::optional<FacebookPictures> pictures;

    Pictures()
    {
        pictures.emplace(FacebookPictures::Services{bridge, platform->loop(), services}, 2);
        page->functions["FacebookServices.UserInfo.getMultipleProfileImageURLs"] = [](const std::string&) {
            return R"({"1":{"data":{"url":"one"}},"2":{"data":{"url":"two"}},"3":{"data":{}},"stranger":{"data":{"url":"x"}}})";
        };
    }
    void ask(const std::string& id)
    {
        pictures->pictureFor(id, FacebookPictureTypes::SQUARE, lifetime,
            [this, id](const TexturePtr& picture) { heard.push_back(id + (picture ? "" : "-")); });
    }
    void load(const FacebookUsers& users)
    {
        pictures->loadPictures(users, FacebookPictureTypes::SQUARE, lifetime, [this] { heard.push_back("all"); });
        platform->pass(50);
    }
    void answer(const char* url)
    {
        std::ifstream stream("tests/pictures/nodes-phone.png", std::ios::binary);
        http.answer(url, 200, {std::istreambuf_iterator<char>(stream), {}});
    }
};
using Heard = std::vector<std::string>;
}

TEST_CASE_FIXTURE(Pictures, "shelf: many pictures are asked for at once, and each is loaded once, whoever waits")
{
    ask("1");
    ask("1");
    load({{"1", "2", "3", "4"}}); // the page has no address of 3, and has not heard of 4
    CHECK(page->calls.size() == 2);
    CHECK(page->calls[1].find(R"([{"id":"2,3,4","redirect":false,"size":"square"})") != std::string::npos);
    CHECK(http.running() == "one two");
    answer("one");
    CHECK(heard == Heard{"1", "1"});
    http.answer("two", 404);
    CHECK(heard == Heard{"1", "1", "all"});

    const ExpectedLog failure("Failed load for userId: ***");
    ask("1");
    ask("4");
    load({{"1", "2", "3", "4"}});
    CHECK(heard == Heard{"1", "1", "all", "1", "4-", "all"});
    CHECK(page->calls.size() == 2);
}

TEST_CASE_FIXTURE(Pictures, "shelf: pictures that were cleared, or are the oldest of too many, are loaded again")
{
    const auto fetch = [&](const char* id, const char* url) {
        ask(id);
        platform->pass(50);
        answer(url);
    };
    fetch("1", "one");
    pictures->clearAll();
    fetch("1", "one");
    fetch("2", "two");
    page->functions.begin()->second
        = [](const std::string&) { return R"({"5":{"data":{"url":"five"}}, "1":{"data":{"url":"one"}}})"; };
    fetch("5", "five");
    fetch("1", "one");
    CHECK(heard == Heard{"1", "1", "2", "5", "1"});
    CHECK(http.requests.size() == 5);
}

TEST_CASE_FIXTURE(Pictures, "shelf: whoever waits for a picture may end everything")
{
    pictures->pictureFor("4", FacebookPictureTypes::SQUARE, lifetime, [this](const TexturePtr&) { pictures.reset(); });
    load({{"1", "3"}});
    CHECK_FALSE(pictures);
    CHECK(http.running().empty());
}
