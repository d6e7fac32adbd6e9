#pragma once
#include "shell/header.h"

// The header, and the room below it, in which the lobby or a game stands. Passes on HEADER_MENU of AppEvent.
class Centre final : public Node {
public:
    explicit Centre(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    void build() override;

    Resources& m_resources;
    Header* m_header = nullptr;
};
