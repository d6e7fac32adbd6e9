#pragma once
#include "core/log.h"
#include "kit/game_module.h"
#include <map>

// All kinds of games that can be played here, and how each is made.
using GameKinds = std::map<GameType, std::function<std::unique_ptr<GameModule>()>>;

// The game modules of one player.
class GameModules final {
public:
    explicit GameModules(const GameKinds& kinds)
    {
        for (const auto& [type, make] : kinds) {
            m_log.info("Registering GameController for {type}", {{"type", int(type)}});
            m_byType[type] = &m_idle->add(make());
        }
    }
    GameModule* byType(GameType type) const
    {
        const auto found = m_byType.find(type);
        return found == m_byType.end() ? nullptr : found->second;
    }
    const std::map<GameType, GameModule*>& all() const { return m_byType; }

    void putAway(GameModule& module) // takes a module off the stage until its next game
    {
        if (module.parent() != m_idle.get())
            m_idle->add(module.take());
    }
    void end() // called when the player leaves
    {
        m_byType.clear();
        m_idle->removeChildren();
    }

private:
    Logger m_log{"GameController"};
    std::unique_ptr<Node> m_idle = Node::make<Node>(); // never on the stage
    std::map<GameType, GameModule*> m_byType;
};
