#include "controls/drawers.h"
#include "controls/screen_navigator.h"
#include "controls/scroll_bar.h"
#include "controls/slider.h"
#include "controls/tab_bar.h"
#include "controls/text_input.h"
#include "gallery.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
const std::vector<Choice> CHOICES{{"strategy_large_icon", "Best strategy"}, {"aggressive_large_icon", "Bold strategy"},
    {"no_large_icon", "Turn off"}, {"card_flip_large_icon", "Turn the cards back"}};
const std::vector<Choice> MENU{{"menu_icon_home", "HOME"}, {"menu_icon_playercard", "PLAYER CARD"},
    {"menu_icon_spade", "GAME OPTIONS"}, {"menu_icon_settings", "SETTINGS"}, {"menu_icon_key", "CHANGE PASSWORD"},
    {"menu_icon_faqs", "HELP"}};

std::unique_ptr<Node> options(const Workshop& shop)
{
    auto list = Node::make<List>(Axis::Horizontal,
        RowLayout{.gap = 10, .padding = {10, 0, 10, 0}, .align = Align::Center, .verticalAlign = VerticalAlign::Middle},
        [&shop] { return Node::make<ChoiceTile>(shop, CHOICES); });
    list->setCount(CHOICES.size());
    list->select(1);
    return list;
}

std::unique_ptr<Node> form(const Workshop& shop)
{
    auto form = Node::make<Control>();
    const TextFormat format{.size = 32, .colour = 0xFFFFFF};
    float y = 20;
    for (const auto kind : {TextInputKind::Email, TextInputKind::Password}) {
        auto& input = form->add<TextInput>(shop.fonts, format, kind);
        input.setBackground(shop.sliced("signin_box", 10));
        input.setPadding({10, 10, 10, 10});
        input.setSize(400, 67);
        input.setPosition(40, y);
        input.setText(kind == TextInputKind::Email ? "ada.lovelace@kivobay.example" : "password");
        y += 80;
    }
    auto& slider = form->add<Slider>(Node::make<SlicedImage>(shop.art["sound_volume_lit"], Insets{5, 0, 5, 0}),
        Node::make<SlicedImage>(shop.art["sound_volume_unlit"], Insets{5, 0, 5, 0}), shop.picture("sound_elipse"));
    slider.setPosition(500, 30);
    slider.setWidth(400);
    slider.setValue(70);
    const char* captions[] = {"Log in", "Pressed", "Disabled", "Der längste Text, den ein Knopf je zu tragen hatte"};
    for (int i = 0; i < 4; ++i) {
        auto& button = form->add(shop.button(captions[i], 28, 200, 50));
        button.setPosition(40 + float(i) * 225, 250);
        button.setEnabled(i != 2);
    }
    return form;
}

struct ControlsTable {
    ControlsTable(Screen& screen, const Workshop& shop, Size size)
    {
        auto& stage = screen.stage;
        stage.setStageSize(size);
        auto content = Node::make<Node>();
        content->add<TiledImage>(shop.art["lobby_background"]).setSize(size.width, size.height);
        auto& band = content->add(shop.sliced("tabbed_container", 15));
        band.setSize(size.width, 435);
        band.setY(80);
        pages = &content->add<ScreenNavigator>();
        pages->setSize(size.width, 435);
        pages->setY(80);
        pages->addScreen([&shop] { return options(shop); });
        pages->addScreen([&shop] { return form(shop); });
        pages->show(0);
        content->add(shop.picture("close_button")).setPosition(size.width - 56, 10);
        tabs = &content->add<TabBar>(5.f);
        for (const char* icon : {"options_icon_autohold", "settings_icon_sound", "options_icon_paytable"}) {
            auto tab = Node::make<Button>();
            tab->setSkin(Look::Up, shop.sliced("options_tab", 20));
            tab->setSkin(Look::Selected, shop.sliced("options_tab_rollover", 20));
            tab->setIcon(Look::Up, Node::make<Image>(shop.art[icon]));
            tab->setIcon(Look::Selected, Node::make<Image>(shop.art[std::string(icon) + "_lit"]));
            tab->setWidth(152);
            tabs->addTab(std::move(tab));
        }
        tabs->setPosition((size.width - 466) / 2, 511);
        drawers = &stage.add<Drawers>();
        drawers->setContent(std::move(content));

        auto menu = Node::make<Node>();
        auto& back = menu->add<SlicedImage>(shop.art["menu_bg"], Insets{15, 10, 10, 10});
        back.setSize(395, size.height);
        auto& list = menu->add<List>(Axis::Vertical, ColumnLayout{}, [&shop] { return Node::make<MenuRow>(shop, MENU); });
        list.setSize(395, size.height - 100);
        list.setCount(MENU.size());
        auto thumb = Node::make<SlicedImage>(shop.art["menu_scrollbar"], Insets{0, 10, 0, 10});
        list.add<ScrollBar>(list.scroller(), std::move(thumb), BarShows::Always);
        drawers->setDrawer(Side::Right, std::move(menu));
        screen.frames(2);
    }
    ScreenNavigator* pages = nullptr;
    TabBar* tabs = nullptr;
    Drawers* drawers = nullptr;
};

// How much two pictures of the same scene differ, on average and of 255, when the second has twice the pixels.
double difference(const Screenshot& single, const Screenshot& twice)
{
    double sum = 0;
    for (int y = 0; y < single.height; ++y)
        for (int x = 0; x < single.width; ++x)
            for (int channel = 0; channel < 3; ++channel) {
                int four = 0;
                for (const int i : {0, 1, twice.width, twice.width + 1})
                    four += twice.rgba[std::size_t(4 * (2 * y * twice.width + 2 * x + i) + channel)];
                sum += std::abs(single.rgba[std::size_t(4 * (y * single.width + x) + channel)] - four / 4);
            }
    return sum / (3.0 * single.width * single.height);
}
}

TEST_CASE("controls: pictures of each control with the game's art, alike at single and double scale")
{
    const struct {
        const char *name, *form;
        int scale;
        Size stage;
    } screens[] = {{"phone", "phone", 1, {960, 640}}, {"tablet", "tablet", 1, {1024, 768}}, {"phone-x2", "phone", 2, {960, 640}}};
    std::vector<Screenshot> pictures;
    for (const auto& s : screens) {
        Screen screen(int(s.stage.width) * s.scale, int(s.stage.height) * s.scale);
        const BuiltArt art(s.form, s.scale);
        Fonts fonts(screen.platform->files());
        const Workshop shop{art, fonts};
        ControlsTable table(screen, shop, s.stage);
        const auto keep = [&](const char* name) {
            pictures.push_back(screen.platform->picture());
            CHECK(pictures.back().save(std::string("build/pictures/controls-") + name + '-' + s.name + ".png"));
        };
        const auto on = [&](float x, float y) { return Point{x * float(s.scale), y * float(s.scale)}; };
        screen.platform->press(on(s.stage.width - 33, 33)); // the close button, and it stays pressed
        screen.frames(2);
        keep("options");
        screen.platform->release(on(0, 0));

        table.tabs->select(1);
        table.pages->show(1);
        screen.advance(1); // without drawing all that moves
        screen.platform->press(on(300, 350), 1);
        screen.platform->tap(on(100, 135));
        screen.frames(2);
        keep("form");
        screen.platform->release(on(0, 0), 1);

        table.drawers->toggle(Side::Right);
        screen.advance(1); // without drawing all that moves
        keep("menu");
    }
    for (std::size_t i = 0; i < 3; ++i)
        CHECK(difference(pictures[i], pictures[i + 6]) < 2);
}
