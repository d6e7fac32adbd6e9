#pragma once
#include "kit/opened.h"
#include "kit/question.h"
#include "sound/audio_manager.h"

// Where the player is while he plays no game. From here the device's Back key leaves the app.
class Lobby final : public Node {
public:
    explicit Lobby(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    void build() override;
    void askToLeave();

    Resources& m_resources;
    Opened<Question> m_question; // whether to leave the app
};
