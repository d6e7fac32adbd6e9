#include "poker/game_background.h"
#include "poker/table/hand.h"
#include "testing/reference.h"
#include "testing/table_app.h"

namespace {
// Many small pictures of a moving table beside each other, to be looked at.
class CardSheet {
public:
    CardSheet(int columns, float scale)
        : m_columns(columns)
        , m_scale(scale)
    {
    }
    void add(const Screenshot& picture, Rectangle part)
    {
        Screenshot small{int(part.width * m_scale), int(part.height * m_scale), {}};
        for (int y = 0; y < small.height; ++y)
            for (int x = 0; x < small.width; ++x) {
                const int fromX = int(part.x + (float(x) + .5f) / m_scale), fromY = int(part.y + (float(y) + .5f) / m_scale);
                const auto* pixel = &picture.rgba[std::size_t(fromY * picture.width + fromX) * 4];
                small.rgba.insert(small.rgba.end(), pixel, pixel + 4);
            }
        m_pictures.push_back(std::move(small));
    }
    Screenshot all() const
    {
        const auto& first = m_pictures.at(0);
        const int rows = (int(m_pictures.size()) + m_columns - 1) / m_columns;
        Screenshot all{first.width * m_columns, first.height * rows, {}};
        all.rgba.resize(std::size_t(all.width * all.height) * 4);
        for (std::size_t i = 0; i < m_pictures.size(); ++i)
            for (int y = 0; y < first.height; ++y) {
                const auto* from = &m_pictures[i].rgba[std::size_t(y * first.width) * 4];
                const int row = int(i) / m_columns * first.height + y, column = int(i) % m_columns * first.width;
                std::copy(from, from + first.width * 4, &all.rgba[std::size_t(row * all.width + column) * 4]);
            }
        return all;
    }

private:
    int m_columns;
    float m_scale;
    std::vector<Screenshot> m_pictures;
};

struct PicturedTable : TableApp {
    using TableApp::TableApp;
    const Size size = stage.stageSize();
    GameBackground& felt = stage.add<GameBackground>(look, size);
    Hand& hand = stage.add<Hand>(look, size.width - 20);
};
}

TEST_CASE("poker: tables look right in all themes, and as before after a lost context or a theme there and back")
{
    struct Case {
        const char* name;
        FormFactor form;
        int scale, theme;
    };
    for (const auto& [name, form, scale, theme] : {Case{"cards-phone", FormFactor::Phone, 1, 0},
             {"cards-classic", FormFactor::Phone, 1, 1}, {"cards-theme2", FormFactor::Phone, 1, 2},
             {"cards-tablet-x2", FormFactor::Tablet, 2, 0}, {"cards-web", FormFactor::Web, 1, 0}}) {
        PicturedTable table(form, scale, theme);
        table.hand.setPosition(10, 222);
        table.look.choices().speed = VPPlaySpeed::Turbo;
        table.hand.setDoubleUp(7);
        table.hand.setHand({37, 50, 2, Card::JOKER, 24}, Hand::Held::Released, Hand::Pays::No);
        table.hand.forceComplete();
        for (const int slot : {0, 1})
            table.hand.setCardHighlighted(slot, true);
        table.hand.setCardFrontDimmed(2, true);
        table.hand.setAutoHoldIndices({4});
        table.hand.setMessageText("$250", PillType::Win, "THREE OF A KIND");
        table.frames(2);
        const auto before = table.platform->picture();
        if (theme != 0 || form != FormFactor::Phone) {
            CHECK(before.save(std::string("build/pictures/") + name + ".png"));
            continue;
        }
        CHECK(looksAsBefore(before, name));
        table.platform->window().loseContext();
        table.frames(2);
        CHECK(table.platform->picture().rgba == before.rgba);
        table.setTheme(3);
        table.frames(2);
        CHECK(table.platform->picture().rgba != before.rgba);
        table.setTheme(0);
        table.frames(2);
        CHECK(table.platform->picture().rgba == before.rgba);
    }
}

TEST_CASE("poker: every card's face looks right, also as a wild one and small")
{
    PicturedTable table;
    table.hand.remove();
    table.look.wildCards = {1, 14, 27, 40, Card::JOKER};
    constexpr float Scale = 0.38f;
    for (int i = 0; i <= 53; ++i) {
        auto& face = table.stage.add<CardFront>(table.look);
        face.setCard(i < 52 ? i : i == 52 ? Card::JOKER : Card::NONE);
        face.setScale(Scale);
        face.setPosition(5 + float(i % 13) * 73, 20 + float(i / 13) * 120);
        face.setDimmed(i / 13 == 1 && i % 2);
    }
    table.frames(1);
    CHECK(looksAsBefore(table.platform->picture(), "cards-faces"));
}

TEST_CASE("poker: cards and pill move as before")
{
    PicturedTable table;
    table.hand.setPosition(10, 222);
    table.frames(130);
    const auto film = [&](const char* name, int columns, int pictures, int frames, float scale, Rectangle part) {
        CardSheet sheet(columns, scale);
        for (int i = 0; i < pictures; ++i) {
            sheet.add(table.platform->picture(), part);
            table.frames(frames);
        }
        CHECK(looksAsBefore(sheet.all(), name));
    };
    const Rectangle card{0, 190, 200, 330}, row{0, 170, 960, 360};
    table.hand.setHand({37, 50, 2, 11, 24}, Hand::Held::Released, Hand::Pays::No);
    film("motion-turn", 7, 14, 1, .8f, card);
    table.frames(60);
    table.hand.setMessageText("$250", PillType::Win, "THREE OF A KIND");
    film("motion-pill", 4, 12, 3, .4f, row);
    table.hand.setMessageText({});
    table.frames(60);
    table.hand.reset();
    film("motion-back", 7, 14, 2, .8f, card);
}
