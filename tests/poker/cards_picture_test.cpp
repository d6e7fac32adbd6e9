#include "poker/table/game_background.h"
#include "poker/table/hand.h"
#include "testing/reference.h"
#include "testing/table_app.h"

namespace {
// Many small pictures of a moving table beside each other, to be looked at.
class Sheet {
public:
    Sheet(int columns, float scale)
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
    bool save(const std::string& name) const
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
        return all.save("build/pictures/" + name + ".png");
    }

private:
    int m_columns;
    float m_scale;
    std::vector<Screenshot> m_pictures;
};

struct Table : TableApp {
    using TableApp::TableApp;
    const Size size = stage.stageSize();
    GameBackground& felt = stage.add<GameBackground>(look, size);
    Hand& hand = stage.add<Hand>(look, size.width - 20);
};
}

TEST_CASE("poker: pictures of a table in all themes")
{
    struct Case {
        const char* name;
        FormFactor form;
        int scale, theme;
    };
    for (const auto& [name, form, scale, theme] :
        {Case{"cards-phone", FormFactor::Phone, 1, 0}, {"cards-phone-x2", FormFactor::Phone, 2, 0},
            {"cards-tablet", FormFactor::Tablet, 1, 0}, {"cards-tablet-x2", FormFactor::Tablet, 2, 0},
            {"cards-classic", FormFactor::Phone, 1, 1}, {"cards-theme2", FormFactor::Phone, 1, 2},
            {"cards-web", FormFactor::Web, 1, 0}}) {
        Table table(form, scale, theme);
        table.hand.setPosition(10, 222);
        table.look.wildCards = {0, Card::JOKER};
        table.look.choices().speed = VPPlaySpeed::Turbo;
        table.hand.setHand({37, 50, 2, 11, Card::JOKER}, Hand::Held::Released, Hand::Pays::No);
        table.frames(10);
        for (const int slot : {0, 1, 3})
            table.hand.setCardHighlighted(slot, true);
        table.hand.setCardFrontDimmed(2, true);
        table.hand.setAutoHoldIndices({4});
        table.look.choices().speed = VPPlaySpeed::Normal;
        table.hand.setMessageText("$250", PillType::Win, "THREE OF A KIND");
        table.frames(60);
        CHECK(table.platform->picture().save(std::string("build/pictures/") + name + ".png"));
    }
}

TEST_CASE("poker: a sheet of each motion of the table")
{
    Table table;
    table.hand.setPosition(10, 222);
    table.frames(150);
    const auto film = [&](const char* name, int pictures, int frames, float scale = .4f, Rectangle part = {0, 170, 960, 360}) {
        Sheet sheet(part.width > 500 ? 4 : 8, scale);
        for (int i = 0; i < pictures; ++i) {
            sheet.add(table.platform->picture(), part);
            table.frames(frames);
        }
        CHECK(sheet.save(name));
    };
    table.hand.setHand({37, 50, 2, 11, 24}, Hand::Held::Released, Hand::Pays::No);
    film("motion-turn", 16, 1, .8f, {0, 190, 230, 330});
    film("motion-deal", 16, 4);
    table.hand.reset();
    film("motion-back", 32, 2, .8f, {0, 190, 230, 330});
    table.hand.setMessageSound("", Framed::Yes);
    table.hand.setMessageText("$250", PillType::Win, "THREE OF A KIND");
    film("motion-pill", 24, 2);
    table.frames(150);
    film("motion-pill-out", 24, 3);
}
