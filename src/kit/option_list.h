#pragma once
#include "kit/option_tile.h"

// A page of a few choices, side by side, of which the player takes one. A tap on the chosen one leaves it chosen.
class OptionList : public Control {
public:
    OptionList(Resources& resources, std::vector<Option> options, std::string subtitle = {})
        : m_resources(resources)
        , m_options(std::move(options))
        , m_subtitleText(std::move(subtitle))
    {
    }
    List& list() const { return *m_list; } // it raises CHANGE when the player chooses; at first nothing is chosen

    static float subtitleSize(const Resources& resources) { return resources.pick(22.f, 24.f, 14.f); }

protected:
    void build() override;
    void measure() override;
    virtual std::unique_ptr<List> makeList();
    virtual std::unique_ptr<ListItem> makeTile() { return make<OptionTile>(m_resources, m_options); }

    Resources& m_resources;
    std::vector<Option> m_options;
    Label* m_subtitle = nullptr; // null: there is no text for it

private:
    std::string m_subtitleText;
    List* m_list = nullptr;
};
