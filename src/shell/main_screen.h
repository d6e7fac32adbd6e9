#pragma once
#include "shell/header.h"
#include "sound/audio_manager.h"

// What the player sees once he has logged in: the header, and the room below it, in which the lobby or a game stands.
class MainScreen final : public Node {
public:
    explicit MainScreen(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    void build() override;

    Resources& m_resources;
    Header* m_header = nullptr;
    std::shared_ptr<SoundController> m_music; // of the lobby
};
