#pragma once
#include "kit/screens.h"
#include "menu/buy_button.h"

// The base of the bars at the top, with the player's balance, his level and buttons that lead to other screens. Phones and
// tablets have the bar Header, and the web form has PageHeader.
class TopBar : public Node {
public:
    explicit TopBar(Resources& resources)
        : m_resources(resources)
    {
    }
    float height() const override { return m_background->height(); } // also while the background is hidden
    BalanceText& balance() const { return m_store->balance(); }

    virtual void setInGame(bool inGame); // in a game the level stands elsewhere
    virtual void setLoading(bool) { } // in a page, only the logo can be pressed while a game loads

protected:
    void build() override;
    virtual void placeLevel() = 0; // called when the level has changed, which may need more room

    Node& background() const { return *m_background; }
    Node& contents() const { return *m_contents; } // in the middle of the bar
    float room() const { return m_room; } // the contents' width
    BuyButton& store() const { return *m_store; }
    Node& crown() const { return *m_crown; } // the sign before the player's level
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
    Node *m_background = nullptr, *m_contents = nullptr, *m_crown = nullptr;
    BuyButton* m_store = nullptr;
    Label* m_level = nullptr;
};
