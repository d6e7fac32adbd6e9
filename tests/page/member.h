#pragma once
#include "core/text.h"
#include "page/page_footer.h"
#include "platform/local_server.h"
#include "testing/game_app.h"
#include <fstream>
#include <mutex>

// A member of the social network, with friends, whose page's services say what the test wants.
class Member {
public:
    explicit Member(Size window = {1024, 830}, const std::string& language = "en")
        : app(window, chooseForm(window, FormFactor::Web), language)
    {
        const auto port = std::to_string(m_service.port);
        app.services.rest.setServer("http", "127.0.0.1", port, "token");
        REQUIRE(app.services.config.load(app.platform->files(), "127.0.0.1:" + port));
        auto& player = app.model.player;
        player.userId = (std::int64_t{1} << 40) + 1;
        player.accountTypeId = AccountTypeId::FACEBOOK;
        player.externalId = "ann";
        player.displayName = "Ann Smith";
        player.setPlayerLevel(47);
        player.gameLevels = {{4, 14}};
        const auto add = [&](const char* name, int level, int inGame, bool online = false, bool hasPicture = true) {
            KnownPlayer known{{.userId = std::int64_t(app.model.friends.size()) + 1,
                .accountTypeId = AccountTypeId::FACEBOOK,
                .playerLevel = level,
                .online = online,
                .displayName = name}};
            known.externalId = hasPicture ? lowerCase(name) : "";
            if (inGame > 0)
                known.gameLevels[4] = inGame;
            app.model.friends.push_back(known);
        };
        add("Omar", 9, 3, false, false);
        add("Jana", 6, 0);
        add("Tom", 18, 23, true, false);
        add("Lee", 44, 7);
        add("Maria", 31, 12, true);
        add("Sofia", 1027, 9);
        for (const char* name : {"ann", "maria", "lee", "sofia", "jana"}) {
            std::ifstream file(std::string("build/remote/v2.3/") + name + ".png", std::ios::binary);
            auto picture = decode("portrait.png", AssetKind::ByName, {std::istreambuf_iterator<char>(file), {}});
            REQUIRE(picture);
            app.assets.add(std::string("portrait_") + name, *picture);
        }
        app.load({});
    }
    PageFooter& addFooter() { return app.stage.insert(Node::make<PageFooter>(app.resources), 0); }
    void setNews(std::string list) // empty: the service fails
    {
        const std::lock_guard lock(m_mutex);
        m_news = std::move(list);
    }
    int asked() const { return m_asked; } // for news
    std::string lastPosted()
    {
        const std::lock_guard lock(m_mutex);
        return m_posted;
    }
    // Forms with a picture, which have come to the network.
    std::vector<std::string> pictures()
    {
        const std::lock_guard lock(m_mutex);
        return m_pictures;
    }
    std::atomic<bool> takesPictures = true;

private:
    void answer(const Caller& caller)
    {
        const auto request = caller.receive("\r\n\r\n");
        std::string body = R"({"isInviteFriendsSuccessful":true})";
        const std::lock_guard lock(m_mutex);
        if (request.starts_with("POST")) {
            const auto start = request.find("\r\n\r\n") + 4;
            const auto size = std::stoul(request.substr(request.find("Content-Length: ") + 16));
            m_posted = request.substr(start);
            m_posted += caller.receive("", size - m_posted.size());
            if (request.starts_with("POST /me/photos ")) {
                m_pictures.push_back(std::exchange(m_posted, {}));
                body = takesPictures ? "{}" : "";
            }
        } else {
            ++m_asked;
            body = m_news;
        }
        caller.send("HTTP/1.1 " + std::string(body.empty() ? "404 Gone" : "200 OK")
            + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body);
    }

    std::mutex m_mutex;
    std::string m_news = R"(["Maria hit a royal flush and won $80,000"])", m_posted;
    std::vector<std::string> m_pictures;
    std::atomic<int> m_asked = 0;
    LocalServer m_service{[this](const Caller& caller) { answer(caller); }};

public:
    GameApp app;
};
