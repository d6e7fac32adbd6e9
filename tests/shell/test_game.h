#pragma once
#include "core/loop.h"
#include "core/resources.h"
#include "kit/game_module.h"

// A game that does what the test says, though never at once.
class TestGame final : public GameModule {
public:
    explicit TestGame(Loop& loop)
        : m_loop(loop)
    {
    }
    void setHeaderHeight(float height) override { header = height; }
    void openGame(int id, OnOpened callback) override
    {
        asked = id;
        done = std::move(callback);
        if (isReady)
            m_loop.nextFrame(lifetime(), [this] { finishOpening(); });
    }
    void finishOpening(const OpenResult& result = {}) { std::exchange(done, nullptr)(result); }
    void cancelOpen() override { done = nullptr; }
    void closeGame(std::function<void(bool)> closed) override
    {
        m_loop.nextFrame(lifetime(), [this, closed = std::move(closed)] { closed(!isPlayedOn); });
    }
    bool canBeClosed() const override { return isFree; }
    int currentGameId() const override { return Resources::NOT_IN_GAME; } // nobody asks
    int latestGameId() const override { return asked; }
    void openOptions() override { ++options; }
    void togglePaytable() override { }

    OnOpened done; // while a game is being opened
    int asked = 0, options = 0;
    float header = 0;
    bool isReady = false, isFree = true, isPlayedOn = false;

private:
    Loop& m_loop;
};
