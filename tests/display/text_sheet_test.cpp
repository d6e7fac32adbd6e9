#include "display/filters.h"
#include "display/fonts.h"
#include "display/label.h"
#include "display/rich_text.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
constexpr Colour WHITE = 0xFFFFFF, GOLD = 0xF7D391;

// To be looked at: every way in which a text can be shown.
class TextSheet {
public:
    TextSheet(Stage& stage, Fonts& fonts)
        : m_stage(stage)
        , m_fonts(fonts)
    {
        float x = 20;
        for (const auto align : {Align::Left, Align::Center, Align::Right}) {
            label(x, 20, {.size = 18, .colour = WHITE, .align = align},
                "Every hand you play brings you closer to the next level. Hold what is good, and draw the rest!")
                .setWidth(200);
            x += 220;
        }
        label(680, 20, {.size = 18, .colour = GOLD}, "每手牌都会让您更接近下一个级别。保留好牌，然后换掉其余的牌！$1,000 奖励")
            .setMaxWidth(240);
        label(240, 130, {.size = 24, .colour = 0x3EC5FD, .bold = true, .underline = true}, "Underlined gypsy 链接");
        const std::vector<TextRun> runs{{"You won ", {.size = 22, .colour = WHITE, .align = Align::Center}},
            {"$2,500", {.size = 40, .colour = GOLD, .bold = true}}, {" with four aces, 恭喜", {.size = 22, .colour = WHITE}}};
        m_stage.add<RichText>(m_fonts, 300.f, 100.f, runs).setPosition(600, 130);
        turned();
        scaled();
        label(900, 300, {.size = 30, .colour = WHITE}, "mirrored").setScale(-1, 1);
        label(700, 360, {.size = 22, .colour = WHITE, .bold = true}, "VIDEO POKER").setEffect(glow(0xDDA643));
        label(700, 400, {.size = 14, .colour = GOLD}, "LEVEL 4,567").setEffect(glow(0, 1, 4));
        label(680, 400, {.size = 240, .colour = GOLD, .bold = true}, "Ag").setEffect(dropShadow(10));
    }

private:
    Label& label(float x, float y, TextFormat format, const char* text)
    {
        auto& label = m_stage.add<Label>(m_fonts, std::move(format), text);
        label.setPosition(x, y);
        return label;
    }
    void turned()
    {
        for (int i = 0; i < 8; ++i) {
            auto& text = label(180, 390, {.size = 26, .colour = WHITE, .bold = true}, "TURNED $250");
            text.setPivot({-30, 15});
            text.setRotation(float(i) * 0.785f);
            text.setEffect(i % 2 ? glow(0, 1, 6, 12) : dropShadow(3, STRAIGHT_DOWN, 0, 1, 2));
        }
    }
    void scaled()
    {
        for (int i = 0; i < 12; ++i) {
            auto& text
                = label(360, 230 + 30.f * float(i), {.size = 20, .colour = WHITE, .bold = true}, "Scaled by a little, 1,234");
            text.setScale(0.7f + 0.05f * float(i));
            text.setEffect(glow(0x7E1424, 1, 5, 2));
        }
    }

    Stage& m_stage;
    Fonts& m_fonts;
};
}

TEST_CASE("display: texts of all kinds, with outlines and shadows, take one draw call")
{
    for (const int scale : {1, 2}) {
        Screen screen(960 * scale, 640 * scale);
        screen.stage.setStageSize({960, 640});
        screen.stage.setBackground(0x2A1A1E);
        screen.renderer.setSheetsPerCall(4); // as on a device
        Fonts fonts(screen.platform->files());
        const TextSheet sheet(screen.stage, fonts);
        screen.nextPicture();
        CHECK(screen.renderer.lastFrame().drawCalls == 1);
        CHECK(screen.platform->picture().save("build/pictures/texts-" + std::to_string(scale) + ".png"));
    }
}
