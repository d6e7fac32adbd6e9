#pragma once
#include "controls/control.h"
#include "core/resources.h"

// Shows the rules of the game beside its picture.
class RulesPage final : public Control {
public:
    RulesPage(Resources& resources, int gameId)
        : m_resources(resources)
        , m_gameId(gameId)
    {
    }

private:
    void build() override;
    void measure() override;

    Resources& m_resources;
    int m_gameId;
    Node* m_picture = nullptr;
    class TextBox* m_rules = nullptr;
    Control* m_keys = nullptr; // says which keys do what; only in a web page
};
