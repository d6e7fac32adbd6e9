#pragma once
#include "shelf/services/analytics_target.h"

class ClientActions;

// Tells the logging service of each event, whose name is the number of a client action.
class CasinoAnalyticsTarget final : public IAnalyticsTarget {
public:
    explicit CasinoAnalyticsTarget(ClientActions& actions)
        : m_actions(actions)
    {
    }
    void logEvent(const std::string& name, const Keys& keys) override;

private:
    ClientActions& m_actions;
};
