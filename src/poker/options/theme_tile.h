#pragma once
#include "kit/option_tile.h"
#include "poker/options/theme_choices.h"

// A theme that is locked, available as a gift, or owned by the player. When the player gets a theme, an animation shows how it
// opens.
class ThemeTile final : public OptionTile {
public:
    ThemeTile(
        Resources& resources, const std::vector<Option>& options, const ThemeChoices& themes, std::function<void(int)> unlock)
        : OptionTile(resources, options)
        , m_themes(themes)
        , m_unlock(std::move(unlock))
    {
    }
    void show(std::size_t index) override;
    void setSelected(bool selected) override;
    void setPressed(bool pressed) override;
    bool tapped() override;

private:
    void build() override;
    void measure() override;
    enum class State { Locked, Offered, Owned }; // offered: the player can have the theme as a gift
    void showBand(int theme);
    void enter(State state);
    void open();
    void showFrame();
    Point corner(const Node& badge) const;

    const ThemeChoices& m_themes;
    std::function<void(int)> m_unlock;
    int m_theme = -1;
    State m_state = State::Locked;
    bool m_isSelected = false;
    Node* m_band = nullptr; // only on the two themes that come with the game
    Image* m_closed = nullptr; // the picture of the locked theme, which may have none
    Image *m_lock = nullptr, *m_opening = nullptr; // badges over the corner; the second shrinks away when the theme opens
    std::optional<Lifetime> m_motion; // what moves in this state
};
