#pragma once
#include "core/texts.h"
#include "kit/art_names.h"
#include "kit/option_list.h"
#include "kit/pictures.h"

// A page of choices for one setting, which takes the chosen value at once.
template <class Value> class SettingPage final : public OptionList {
public:
    struct Choice {
        std::string_view picture, label; // art, and the key of a text
        Value value;
    };
    using Take = std::function<void(const Value&)>;
    // `shown` is the value whose choice is selected at first.
    SettingPage(Resources& resources, std::string_view subtitle, std::vector<Choice> choices, Take take, Value shown)
        : OptionList(resources, {}, resources.texts.get(subtitle))
        , m_choices(std::move(choices))
        , m_take(std::move(take))
        , m_shown(shown)
    {
        for (const auto& choice : m_choices)
            m_options.push_back({resources.texts.get(choice.label), resources.assets.texture(choice.picture)});
    }

private:
    void build() override
    {
        OptionList::build();
        int selected = 0;
        for (std::size_t i = 0; i < m_choices.size(); ++i)
            if (m_choices[i].value == m_shown)
                selected = int(i);
        list().selectSilently(selected);
        list().on(CHANGE, lifetime(), [this] { m_take(m_choices[std::size_t(list().selected())].value); });
    }

    std::vector<Choice> m_choices;
    Take m_take;
    Value m_shown;
};
