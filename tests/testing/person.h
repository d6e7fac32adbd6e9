#pragma once
#include "controls/button.h"
#include "display/stage.h"
#include "platform/headless/headless.h"
#include <doctest/doctest.h>

// Somebody in front of the game: knows it by its words, wherever they stand.
class Person {
public:
    Person(HeadlessPlatform& platform, Stage& stage)
        : m_platform(platform)
        , m_stage(stage)
    {
    }
    // The topmost text that ends like this.
    const Label* find(std::string_view text) const { return find(m_stage, text); }
    // Once all that moves has come to rest.
    bool sees(std::string_view text)
    {
        m_platform.pass(400);
        return find(text);
    }
    // However long the server takes: the game's clock goes with the real one, so no time limit ends too early.
    bool awaits(std::string_view text)
    {
        bool found = sees(text);
        for (int i = 0; i < 1000 && !found; ++i) {
            found = m_platform.waitFor([&] { return find(text); }, 20);
            m_platform.pass(20);
        }
        return found;
    }
    void press(std::string_view text) { m_platform.release(hold(text)); }
    // Leaves the finger there.
    Point hold(std::string_view text)
    {
        CAPTURE(text);
        REQUIRE(awaits(text));
        const auto bounds = find(text)->bounds(m_stage);
        const Point place{bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
        m_platform.press(place);
        return place;
    }

private:
    static const Label* find(const Node& node, std::string_view text)
    {
        if (!node.isVisible())
            return nullptr;
        for (auto child = node.children().rbegin(); child != node.children().rend(); ++child)
            if (const auto* found = find(**child, text))
                return found;
        const auto* label = dynamic_cast<const Label*>(&node);
        return label && !label->text().empty() && label->text().ends_with(text) ? label : nullptr;
    }

    HeadlessPlatform& m_platform;
    Stage& m_stage;
};

// For buttons without words: all that can be pressed there, the lowest first.
inline std::vector<Button*> buttonsOf(const Node& node)
{
    std::vector<Button*> buttons;
    for (const auto& child : node.children()) {
        if (auto* button = dynamic_cast<Button*>(child.get()); button && button->isEnabled())
            buttons.push_back(button);
        for (auto* button : buttonsOf(*child))
            buttons.push_back(button);
    }
    return buttons;
}

inline Point middleOf(const Node& node)
{
    return node.toStage({node.width() / 2, node.height() / 2});
}
