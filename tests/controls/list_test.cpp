#include "controls/button.h"
#include "controls/list.h"
#include "display/images.h"
#include "testing/allocations.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
int made;

// Shows its item as a colour.
class ColourRow final : public ListItem {
public:
    explicit ColourRow(const std::vector<Colour>& items)
        : m_items(items)
    {
        ++made;
    }
    void show(std::size_t index) override { m_box->setColour(m_items[index]); }
    void setSelected(bool selected) override { m_box->setAlpha(selected ? 0.5f : 1); }
    bool looksSelected() const { return m_box->alpha() < 1; }

private:
    void build() override
    {
        setSize(300, 50);
        m_box = &add<Box>(300.f, 50.f, 0u);
    }
    const std::vector<Colour>& m_items;
    Box* m_box = nullptr;
};

struct ListScreen : Screen {
    ListScreen()
        : Screen(960, 640)
    {
        made = 0;
        for (Colour i = 0; i < 1000; ++i)
            items.push_back(i * 16);
        list.setSize(300, 400);
        list.setCount(items.size());
        list.on(CHANGE, stage.lifetime(), [this] { changes.push_back(list.selected()); });
        frames(1);
    }
    std::vector<Colour> items;
    std::vector<int> changes;
    List& list = stage.add<List>(Axis::Vertical, ColumnLayout{}, [this] { return Node::make<ColourRow>(items); });
};
}

TEST_CASE_FIXTURE(
    ListScreen, "controls: a list of a thousand items makes only the rows that are seen, and scrolls without allocating")
{
    CHECK(made <= 10);
    drag({100, 350}, {100, 50}, 20);
    long before = allocations();
    for (int i = 0; i < 20; ++i) {
        platform->moveTo({100, 50.f + float(i) * 15});
        frames(1);
    }
    CHECK(allocations() == before);
    flick({100, 350}, {100, 50}, 3);
    frames(2);
    before = allocations();
    const float start = list.scroller().position();
    frames(60);
    CHECK(allocations() == before);
    CHECK(list.scroller().position() > start + 1000);
    CHECK(made <= 10);
    list.reveal(999);
    nextPicture();
    CHECK(pixel(10, 399) == items[999]);
    CHECK(made <= 10);
}

TEST_CASE_FIXTURE(ListScreen, "controls: a tap selects an item, a drag does not, and a tap on moving rows only stops them")
{
    platform->tap({100, 120});
    CHECK(changes == std::vector{2});
    platform->tap({100, 120}); // the selected one stays selected
    CHECK(changes == std::vector{2});
    flick({100, 350}, {100, 340}, 2);
    CHECK(changes == std::vector{2});
    flick({100, 350}, {100, 50}, 3);
    frames(5);
    platform->tap({100, 120});
    frames(20); // for 0.3 s, the stage waits for the second tap of a double tap
    CHECK(!stage.isMoving());
    CHECK(changes == std::vector{2});
    platform->tap({100, 120});
    CHECK(changes.size() == 2);
}

TEST_CASE_FIXTURE(ListScreen, "controls: a selection is announced when code makes it, and again when its listener clears it")
{
    list.select(3);
    list.selectSilently(4);
    CHECK(changes == std::vector{3});
    CHECK(!static_cast<ColourRow*>(list.tile(3))->looksSelected());
    CHECK(static_cast<ColourRow*>(list.tile(4))->looksSelected());
    list.on(CHANGE, list.lifetime(), [this] {
        if (list.selected() == 5)
            list.select(-1);
    });
    for (int i = 0; i < 2; ++i)
        platform->tap({100, 260});
    CHECK(changes == std::vector{3, 5, -1, 5, -1});
    list.setSelection(Selection::Multiple);
    platform->tap({100, 10});
    platform->tap({100, 60});
    platform->tap({100, 10});
    CHECK(changes == std::vector{3, 5, -1, 5, -1, 0, 0, 1});
    list.setCount(10);
    CHECK(changes.back() == -1);
    nextPicture();
    CHECK(!static_cast<ColourRow*>(list.tile(1))->looksSelected());
}

TEST_CASE_FIXTURE(ListScreen, "controls: a row that comes back into sight shows its own item and selection")
{
    list.select(1);
    list.reveal(500);
    frames(1);
    CHECK(!list.tile(1));
    for (std::size_t i = 0; i < items.size(); ++i)
        if (auto* row = static_cast<ColourRow*>(list.tile(i)))
            CHECK(!row->looksSelected());
    list.reveal(1);
    frames(1);
    CHECK(list.scroller().position() == 50);
    CHECK(static_cast<ColourRow*>(list.tile(1))->looksSelected());
    list.reveal(0);
    items[0] = 0xFF0000;
    list.refresh(0);
    nextPicture();
    CHECK(pixel(10, 10) == 0xFF0000);
}

TEST_CASE_FIXTURE(ListScreen, "controls: the finger's item is the one it went down on, whatever happens to the list meanwhile")
{
    platform->press({100, 120});
    list.refresh(); // sorted anew: another item lies there now
    platform->release({100, 120});
    CHECK(changes.empty());
    platform->press({100, 120}, 1);
    platform->tap({100, 20}); // a second finger
    platform->release({100, 120}, 1);
    CHECK(changes == std::vector{2});
    list.on(CHANGE, stage.lifetime(), [this] { list.remove(); });
    platform->tap({100, 20});
    frames(1);
    CHECK(changes.back() == 0);
}

TEST_CASE_FIXTURE(ListScreen, "controls: a finger lets go of a row that is scrolled out of sight below it")
{
    platform->press({100, 120});
    list.reveal(500);
    nextPicture();
    for (int row = 0; row < 8; ++row)
        CHECK(pixel(10, 50 * row + 25) == items[std::size_t(493 + row)]); // none still looks pressed
    platform->moveTo({100, 130});
    platform->release({100, 130});
    CHECK(changes.empty());
}

TEST_CASE_FIXTURE(ListScreen, "controls: a press on a button inside a row also selects the row")
{
    auto& button = list.tile(3)->add<Button>();
    button.setSkin(Look::Up, Node::make<Box>(50.f, 50.f, 0u));
    button.on(TRIGGERED, stage.lifetime(), [this] { changes.push_back(-3); });
    frames(1);
    platform->tap({20, 170});
    CHECK(changes == std::vector{-3, 3});
    flick({20, 170}, {20, 150}, 2);
    CHECK(changes.size() == 2);
}

TEST_CASE("controls: rows of their own sizes push the others away while they open")
{
    Screen screen(400, 300);
    std::vector<Colour> items{1, 2, 3};
    auto& list = screen.stage.add<List>(
        Axis::Vertical, ColumnLayout{.gap = 10}, [&] { return Node::make<ColourRow>(items); }, Tiles::OnePerItem);
    list.setSize(300, 100);
    list.setCount(3);
    screen.frames(1);
    CHECK(list.scroller().contentLength() == 170);
    list.tile(0)->setHeight(90);
    screen.frames(1);
    CHECK(list.tile(1)->y() == 100);
    CHECK(list.scroller().contentLength() == 210);
    CHECK(list.tile(2)->parent()); // out of sight, but it keeps its state
    CHECK(!list.tile(2)->isVisible());
}
