#pragma once
#include "kit/screens.h"
#include "menu/buy_button.h"

// What lies along the top: the player's balance, his level, and ways to other screens. The app has its own, and so has the page
// around the game.
class TopBar : public Node {
public:
    explicit TopBar(Resources& resources)
        : m_resources(resources)
    {
    }
    float height() const override { return m_bar->height(); } // also where the bar itself cannot be seen
    BalanceText& balance() const { return m_store->balance(); }

    virtual void setInGame(bool inGame); // there the level stands elsewhere
    virtual void setLoading(bool) { } // while a game loads, whatever leads away from it waits

protected:
    void build() override;
    virtual void placeLevel() = 0; // icon and number, which may have become wider

    Node& bar() const { return *m_bar; }
    Node& contents() const { return *m_contents; } // in the middle of the bar
    float room() const { return m_room; } // their width
    BuyButton& store() const { return *m_store; }
    Node* crown() const { return m_crown; } // none: there is no art for it
    Label& level() const { return *m_level; }

    void middle(Node& node) { node.setY(roundHalfUp((height() - node.height()) / 2)); }
    void leadsTo(Button& button, EventType<> screen)
    {
        button.on(TRIGGERED, lifetime(), [this, screen] { m_resources.screens.dispatch(screen); });
    }

    Resources& m_resources;

private:
    void addLevel();
    void showLevel();

    float m_room = 0;
    Node *m_bar = nullptr, *m_contents = nullptr, *m_crown = nullptr;
    BuyButton* m_store = nullptr;
    Label* m_level = nullptr;
};
