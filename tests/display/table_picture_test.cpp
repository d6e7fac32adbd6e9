#include "display/filters.h"
#include "display/fit_box.h"
#include "display/fonts.h"
#include "display/images.h"
#include "display/label.h"
#include "display/rich_text.h"
#include "testing/art.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
constexpr Colour WHITE = 0xFFFFFF, GOLD = 0xF8D591;

// The card table after a win, in the measures of a phone: real art under real texts and filters.
class DrawnTable {
public:
    DrawnTable(Stage& stage, const BuiltArt& art, Fonts& fonts)
        : m_stage(stage)
        , m_art(art)
        , m_fonts(fonts)
    {
        auto& felt = stage.add<TiledImage>(art["felt_texture_bg"]);
        felt.setTint(0xFF0000);
        felt.setSize(960, 640);
        picture("clouds", 0, 58);
        auto& right = picture("clouds", 960, 58);
        right.setScale(-1, 1);
        header();
        meter(10, "level_meter_white", "level_meter_crown", "27", 0xFA0000, 0.65f);
        meter(700, "level_meter_pink", "level_meter_star", "14", GOLD, 0.35f);
        cards();
        pill();
        footer();
    }

private:
    Image& picture(const char* name, float x, float y)
    {
        auto& image = m_stage.add<Image>(m_art[name]);
        image.setPosition(x, y);
        return image;
    }
    SlicedImage& sliced(const char* name, Insets insets, Rectangle place)
    {
        auto& image = m_stage.add<SlicedImage>(m_art[name], insets);
        image.setPosition(place.x, place.y);
        image.setSize(place.width, place.height);
        return image;
    }
    Label& text(Rectangle place, float size, const char* words, std::unique_ptr<Effect> effect = {}, Colour colour = WHITE,
        bool bold = true, Align align = Align::Center)
    {
        auto& box = m_stage.add<FitBox>(place.width, place.height, align);
        box.setPosition(place.x, place.y);
        box.setEffect(std::move(effect));
        return box.fit<Label>(m_fonts, TextFormat{.size = size, .colour = colour, .align = align, .bold = bold}, words);
    }
    void header()
    {
        sliced("header_bar", {3, 0, 3, 0}, {0, 0, 960, 60});
        sliced("header_coin_area", {145, 5, 5, 5}, {25, 7, 350, 46});
        picture("store_coin", 1, 3);
        text({50, 7, 112, 46}, 22, "BUY", glow(0));
        text({170, 7, 193, 46}, 32, "$12,480", glow(0), WHITE, true, Align::Right);
        sliced("menu_btn", {5, 5, 5, 5}, {590, 7, 200, 46});
        text({590, 7, 200, 46}, 22, "PAYTABLE", glow(0));
        sliced("menu_btn", {5, 5, 5, 5}, {810, 7, 60, 46});
        picture("menu_btn_home", 822, 13);
        picture("menu_lines", 890, 7);
    }
    void meter(float x, const char* bar, const char* icon, const char* level, Colour colour, float part)
    {
        picture("level_meter", x, 108);
        sliced(bar, {1, 0, 1, 0}, {x + 20, 144, 210 * part, 14});
        const auto iconWidth = m_art[icon]->size.width;
        auto& number = m_stage.add<RichText>(m_fonts, 250 - iconWidth, 72.f,
            std::vector<TextRun>{{level, {.size = 36, .colour = colour, .align = Align::Center, .bold = true}}});
        number.setVerticalAlign(VerticalAlign::Bottom);
        number.setPosition(x + iconWidth, 72);
        number.setEffect(glow(0, 1, 6, 12));
        picture(icon, x + number.textBounds().x, 144 - m_art[icon]->size.height - 6);
    }
    void cards()
    {
        for (int i = 0; i < 5; ++i) {
            const float x = 10 + 190.f * float(i);
            const bool won = i != 2 && i != 4;
            if (won) {
                auto& light = picture("card_held_highlight", x - 26, 222 - 26);
                light.setTint(0xFF0000);
            } else {
                picture("card_shadow", x, 222);
            }
            picture("card_front", x, 222);
            text({x + 10, 226, 40, 56}, 62, i == 2 ? "4" : i == 4 ? "9" : "K", {}, i % 4 ? 0x17171C : 0xC3121F);
            if (!won)
                picture("card_shadow", x, 222);
        }
    }
    void pill()
    {
        auto& pill = sliced("large_message_bg", {50, 0, 50, 0}, {120, 309, 720, 84});
        pill.setEffect(glow(0x1F769E, 1, 20));
        text({160, 319, 640, 64}, 48, "$250", glow(0));
        text({160, 270, 640, 60}, 28, "THREE OF A KIND", glow(0, 1, 6, 12));
    }
    void footer()
    {
        sliced("meter_bg", {0, 3, 0, 3}, {0, 524, 960, 116});
        const auto shadow = [] { return dropShadow(10, STRAIGHT_DOWN, 0, 1, 8); };
        sliced("speed_btn", {5, 5, 5, 5}, {10, 534, 205, 68}).setEffect(shadow());
        for (int i = 0; i < 3; ++i)
            picture(i < 2 ? "lit_speed_btn_arrow" : "unlit_speed_btn_arrow", 52 + 40.f * float(i), 548);
        text({10, 606, 205, 26}, 18, "SPEED", {}, WHITE, false);
        sliced("scroll_btn_disabled", {5, 5, 5, 5}, {236, 534, 54, 68}).setEffect(shadow());
        sliced("scroll_btn_disabled", {5, 5, 5, 5}, {416, 534, 54, 68}).setEffect(shadow());
        sliced("meter_button", {5, 5, 5, 5}, {290, 534, 126, 68}).setEffect(shadow());
        text({295, 539, 116, 58}, 34, "$10", glow(0));
        text({236, 606, 234, 26}, 18, "BET", {}, WHITE, false);
        picture("double_up_btn", 490, 534);
        text({494, 526, 226, 28}, 24, "DOUBLE IT?", glow(0x0D4B72, 1, 6, 12));
        text({494, 548, 226, 18}, 14, "TAP TO PLAY YOUR WIN", glow(0x0D4B72, 1, 6, 12));
        text({540, 570, 176, 18}, 16, "WIN UP TO", glow(0x0D4B72));
        text({540, 588, 176, 36}, 34, "$500", {}, 0x0D4B72);
        picture("deal_btn", 745, 534);
        text({755, 540, 185, 32}, 28, "COLLECT", glow(0));
        text({755, 570, 185, 52}, 46, "$250", glow(0));
    }

    Stage& m_stage;
    const BuiltArt& m_art;
    Fonts& m_fonts;
};
}

TEST_CASE("display: the card table takes three draw calls at most at each size, and looks as before after a lost context")
{
    struct Case {
        const char* name;
        int width, height, scale;
    };
    const BuiltArt small("phone", 1), large("phone", 2);
    for (const auto& [name, width, height, scale] :
        {Case{"phone", 960, 640, 1}, {"tablet", 1024, 768, 1}, {"double", 1920, 1280, 2}}) {
        Screen screen(width, height);
        screen.renderer.setSheetsPerCall(4); // as on a device
        screen.stage.setStageSize({960, 640});
        const BuiltArt& art = scale == 1 ? small : large;
        Fonts fonts(screen.platform->files());
        const DrawnTable table(screen.stage, art, fonts);
        screen.nextPicture();
        const auto& cost = screen.renderer.lastFrame();
        CHECK(cost.drawCalls <= 3);
        const auto before = screen.platform->picture();
        CHECK(before.save(std::string("build/pictures/table-") + name + ".png"));
        if (width != 960)
            continue;
        screen.platform->window().loseContext();
        screen.nextPicture();
        CHECK(screen.platform->picture().rgba == before.rgba);
    }
}
