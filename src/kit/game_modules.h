#pragma once
#include "core/log.h"
#include "kit/game_module.h"
#include <map>

// All kinds of games that can be played here.
class GameModules final {
public:
    template <class T> T& add(GameType type, std::unique_ptr<T> module)
    {
        m_log.info("Registering GameController for {type}", {{"type", int(type)}});
        T& added = m_idle->add(std::move(module));
        m_byType[type] = &added;
        return added;
    }
    GameModule* byType(GameType type) const
    {
        const auto found = m_byType.find(type);
        return found == m_byType.end() ? nullptr : found->second;
    }
    const std::map<GameType, GameModule*>& all() const { return m_byType; }

    void putAway(GameModule& module) // from the stage, until its next game
    {
        if (module.parent() != m_idle.get())
            m_idle->add(module.take());
    }

private:
    Logger m_log{"GameController"};
    std::unique_ptr<Node> m_idle = Node::make<Node>(); // never on the stage
    std::map<GameType, GameModule*> m_byType;
};
