#pragma once
#include "controls/button.h"
#include "controls/list.h"
#include "display/fonts.h"
#include "display/images.h"
#include "testing/art.h"

// Small controls as the game's screens make them, with the game's own art.
struct Workshop {
    const BuiltArt& art;
    Fonts& fonts;

    std::unique_ptr<SlicedImage> sliced(const std::string& texture, float inset) const
    {
        return Node::make<SlicedImage>(art[texture], Insets{inset, inset, inset, inset});
    }
    std::unique_ptr<Label> text(float size, std::string text, bool bold = false) const
    {
        return Node::make<Label>(
            fonts, TextFormat{.size = size, .colour = 0xFFFFFF, .align = Align::Center, .bold = bold}, std::move(text));
    }
    std::unique_ptr<Button> button(const std::string& caption, float fontSize, float width, float height) const
    {
        auto button = Node::make<Button>();
        button->setSkin(Look::Up, sliced("generic_btn_enabled", 5));
        button->setSkin(Look::Down, sliced("generic_btn_enabled", 5));
        button->setSkin(Look::Disabled, sliced("generic_btn_disabled", 5));
        button->setLabel(text(fontSize, caption));
        button->setLabelFormat(Look::Disabled, {.size = fontSize, .colour = 0x999999, .align = Align::Center});
        button->setLayout({.left = 5, .right = 5});
        button->setSize(width, height);
        return button;
    }
    std::unique_ptr<Button> picture(const std::string& texture) const
    {
        auto button = Node::make<Button>();
        button->setSkin(Look::Up, Node::make<Image>(art[texture]));
        button->setSkin(Look::Down, Node::make<Image>(art[texture]));
        return button;
    }
};

struct Choice {
    std::string picture, label;
};

class ChoiceTile final : public ListItem {
public:
    ChoiceTile(const Workshop& shop, const std::vector<Choice>& choices)
        : m_shop(shop)
        , m_choices(choices)
    {
    }
    void show(std::size_t index) override
    {
        m_label->setText(m_choices[index].label);
        m_picture->setTexture(m_shop.art[m_choices[index].picture]);
        m_picture->setPosition((282 - m_picture->width()) / 2, (307 - m_picture->height()) / 2);
    }
    void setSelected(bool selected) override
    {
        m_frame->setVisible(!selected);
        m_highlight->setVisible(selected);
    }

private:
    void build() override
    {
        setSize(282, 307);
        m_frame = &add(m_shop.sliced("options_button_frame", 10));
        m_highlight = &add(m_shop.sliced("selected_highlight", 40));
        for (auto* frame : {m_frame, m_highlight})
            frame->setSize(282, 307);
        m_picture = &add<Image>(m_shop.art["no_large_icon"]);
        m_label = &add(m_shop.text(22, "", true));
        m_label->setWidth(262);
        m_label->setPosition(10, 10);
    }
    const Workshop& m_shop;
    const std::vector<Choice>& m_choices;
    SlicedImage *m_frame = nullptr, *m_highlight = nullptr;
    Image* m_picture = nullptr;
    Label* m_label = nullptr;
};

class MenuRow final : public ListItem {
public:
    MenuRow(const Workshop& shop, const std::vector<Choice>& choices)
        : m_shop(shop)
        , m_choices(choices)
    {
    }
    void show(std::size_t index) override
    {
        m_label->setText(m_choices[index].label);
        m_picture->setTexture(m_shop.art[m_choices[index].picture]);
        m_picture->setPosition(55 - m_picture->width() / 2, (106 - m_picture->height()) / 2);
    }

private:
    void build() override
    {
        setSize(395, 107);
        add<Box>(395.f, 1.f, 0x888888).setY(106);
        m_picture = &add<Image>(m_shop.art["menu_icon_home"]);
        m_label = &add(m_shop.text(20, "", true));
        m_label->setPosition(105, 42);
    }
    const Workshop& m_shop;
    const std::vector<Choice>& m_choices;
    Image* m_picture = nullptr;
    Label* m_label = nullptr;
};
