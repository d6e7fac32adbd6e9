#pragma once
#include "kit/screens.h"
#include "menu/buy_button.h"

// The bar at the top: the player's balance, and in the lobby his level, in a game the ways home and to the paytable.
// In the lobby the bar itself cannot be seen.
class Header final : public Node {
public:
    explicit Header(Resources& resources)
        : m_resources(resources)
    {
    }
    float height() const override { return m_height; }

    BalanceText& balance() const { return m_store->balance(); }
    void setInGame(bool inGame);

private:
    void build() override;
    void addLevel();
    void showLevel();
    void middle(Node& node) { node.setY(roundHalfUp((m_height - node.height()) / 2)); }
    void leadsTo(Button& button, EventType<> screen)
    {
        button.on(TRIGGERED, lifetime(), [this, screen] { m_resources.screens.dispatch(screen); });
    }

    Resources& m_resources;
    float m_height = 0, m_right = 0; // of the bar; where level and home button end
    Node* m_bar = nullptr;
    BuyButton* m_store = nullptr;
    Button *m_home = nullptr, *m_paytable = nullptr; // the latter on phones only
    Node* m_crown = nullptr;
    Label* m_level = nullptr;
};
