#include "kit/coins.h"
#include "kit/text_formats.h"
#include "testing/game_app.h"

TEST_CASE("kit: a wrapped text shrinks no more than its box asks for, and reports the box's size")
{
    GameApp game;
    auto& box = game.windows.add<TextBox>(game.resources, Size{200, 60}, plainText(20), "Short", TextBox::Lines::Wrapped);
    game.stage.validate();
    CHECK(box.label().scaleX() == 1);
    CHECK(box.label().y() == doctest::Approx((60 - box.label().height()) / 2).epsilon(0.05));

    box.setText("A text so long that in its own size it would need four or five lines, of which there is room for two");
    game.stage.validate();
    const float scale = box.label().scaleX();
    CHECK(scale < 0.9f);
    CHECK(scale > 0.5f); // four lines in a row of half the size would stand in the box's left half
    CHECK(box.label().height() <= 60);
    CHECK(box.label().width() == doctest::Approx(200).epsilon(0.02));
    CHECK(Size{box.width(), box.height()} == Size{200, 60});
}

TEST_CASE("kit: parts of a text with colours of their own, between parts with the field's")
{
    const auto runs = textRuns({"get 50% off now", {{0xFF0000, 4, 7}, {std::nullopt, 7, 11}}}, plainText(20));
    std::string all;
    for (const auto& run : runs)
        all += (run.format.colour == 0xFF0000 ? "(" : "[") + run.text + "]";
    CHECK(all == "[get ](50%][ off][ now]");
}

TEST_CASE("kit: amounts on coins are short, also those beyond 32 bits")
{
    for (const auto& [amount, text] :
        std::vector<std::pair<std::int64_t, std::string>>{{99, "$0"}, {100, "$1"}, {123'456, "$1,234"}, {5'000'000, "$50K"},
            {1'234'567, "$12K"}, {123'456'789, "$1,234K"}, {2'200'000'000, "$22M"}, {900'000'000'000, "$9,000M"}})
        CHECK(coinAmount(amount) == text);
}
