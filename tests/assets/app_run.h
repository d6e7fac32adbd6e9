#pragma once
#include "assets/asset_loader.h"
#include "assets/asset_store.h"
#include "display/renderer.h"
#include "platform/headless/headless.h"
#include "services/config.h"
#include "sound/audio_manager.h"
#include <doctest/doctest.h>

// Answers by address, at the next frame, and remembers what was asked. What it does not know is a 404.
struct Web final : Http {
    explicit Web(Loop& owner)
        : loop(owner)
    {
    }
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress) override
    {
        struct Call final : HttpCall {
            explicit Call(int& calls)
                : open(calls)
            {
            }
            ~Call() override { --open; }
            int& open;
            Lifetime lifetime;
        };
        asked.push_back(request.url);
        most = std::max(most, ++open);
        auto call = std::make_unique<Call>(open);
        if (isSilent) {
            loop.after(1000 * request.idleSeconds, call->lifetime, [done] { done({0, "no answer", {}, {}}); });
            return call;
        }
        loop.nextFrame(call->lifetime, [this, done, url = request.url] {
            const auto found = pages.find(url);
            done(found == pages.end() ? HttpResponse{404, "", {}, "<html>No such page</html>"}
                                      : HttpResponse{200, "", {}, found->second});
        });
        return call;
    }
    Loop& loop;
    std::map<std::string, Bytes> pages;
    std::vector<std::string> asked;
    int open = 0, most = 0;
    bool isSilent = false;
};

// One run of the app; the next one finds its files.
struct Run {
    explicit Run(HeadlessPlatform& machine, std::string appVersion = "1.2.0")
        : platform(machine)
        , source({machine.files(), web, workers}, store, appVersion)
    {
        config.readAssetVersion("<versions><kvb>7</kvb></versions>");
    }
    bool load(AssetList list)
    {
        std::optional<bool> isComplete;
        const Lifetime owner;
        loader.load(std::move(list), owner, [&](bool complete) { isComplete = complete; });
        for (int i = 0; i < 100'000 && !isComplete; ++i) {
            platform.pass(10); // the pauses between attempts
            platform.waitFor([&] { return isComplete.has_value(); }, 1);
        }
        REQUIRE(isComplete);
        return *isComplete;
    }
    void loadImages(std::vector<ImageFile> images) { CHECK(load({.images = std::move(images)})); }

    HeadlessPlatform& platform;
    Web web{platform.loop()};
    Workers workers{platform.loop(), 3};
    AssetStore store{1};
    AssetSource source;
    AudioManager audio{platform.sound(), platform.loop()};
    Renderer renderer;
    AppInfo app{.form = FormFactor::Phone};
    Config config{app};
    AssetLoader loader{store, source, audio, renderer, platform.loop(), app, config};
};
