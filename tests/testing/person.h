#pragma once
#include "controls/button.h"
#include "display/stage.h"
#include "platform/headless/headless.h"
#include <doctest/doctest.h>

// Returns all visible nodes of this kind in `node`, the lowest first.
template <class Kind> std::vector<Kind*> allOf(const Node& node)
{
    std::vector<Kind*> all;
    for (const auto& child : node.children()) {
        if (!child->isVisible())
            continue;
        if (auto* one = dynamic_cast<Kind*>(child.get()))
            all.push_back(one);
        std::ranges::copy(allOf<Kind>(*child), std::back_inserter(all));
    }
    return all;
}
template <class Kind> Kind* firstOf(const Node& node)
{
    const auto all = allOf<Kind>(node);
    return all.empty() ? nullptr : all[0];
}

// Returns all that is written on the node.
inline std::string wordsOn(const Node& node)
{
    std::string all;
    for (const auto* label : allOf<Label>(node))
        all += label->text() + " / ";
    return all;
}

// Returns where the window shows this place of the stage. The two are the same in most tests, but not on a dense or a full
// screen.
inline Point inWindow(const Stage& stage, Point place)
{
    const auto view = stage.viewport();
    const float pixels = view.width / stage.stageSize().width;
    return {view.x + place.x * pixels, view.y + place.y * pixels};
}

// Plays the game like a person, who finds things by their words, wherever they stand.
class Person {
public:
    Person(HeadlessPlatform& platform, Stage& stage)
        : m_platform(platform)
        , m_stage(stage)
    {
    }
    // Returns the topmost text that ends like this.
    const Label* find(std::string_view text) const
    {
        const auto labels = allOf<Label>(m_stage);
        const auto found = std::find_if(labels.rbegin(), labels.rend(),
            [text](const Label* label) { return !label->text().empty() && label->text().ends_with(text); });
        return found == labels.rend() ? nullptr : *found;
    }
    // Looks for the text when all that moves has come to rest.
    bool sees(std::string_view text)
    {
        m_platform.pass(400);
        return find(text);
    }
    // Waits for the text, however long the server takes. The clock of the game goes with the real one, so no time limit ends
    // too early.
    bool awaits(std::string_view text)
    {
        bool found = sees(text);
        for (int i = 0; i < 15'000 && !found; ++i) {
            found = m_platform.waitFor([&] { return find(text); }, 20);
            m_platform.pass(20);
        }
        return found;
    }
    void press(std::string_view text) { m_platform.release(hold(text)); }
    // Presses the text and leaves the finger there.
    Point hold(std::string_view text)
    {
        CAPTURE(text);
        REQUIRE(awaits(text));
        const auto bounds = find(text)->bounds(m_stage);
        const auto place = inWindow(m_stage, {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
        m_platform.press(place);
        return place;
    }

private:
    HeadlessPlatform& m_platform;
    Stage& m_stage;
};

// Returns all buttons in `node` that can be pressed, the lowest first. It is for buttons without words.
inline std::vector<Button*> buttonsOf(const Node& node)
{
    auto buttons = allOf<Button>(node);
    std::erase_if(buttons, [](const Button* button) { return !button->isEnabled(); });
    return buttons;
}

inline Point middleOf(const Node& node)
{
    return node.toStage({node.width() / 2, node.height() / 2});
}
