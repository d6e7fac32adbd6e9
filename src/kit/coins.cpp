#include "kit/coins.h"
#include "core/numbers.h"
#include "kit/art_names.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include <cmath>
#include <random>

namespace {
float chance()
{
    static std::minstd_rand source{std::random_device()()};
    return std::uniform_real_distribution<float>()(source);
}

std::unique_ptr<Image> coin(Resources& resources, std::string_view art)
{
    auto image = picture(resources, art);
    image->setSmooth();
    return image;
}

// The height of the shadow in the large coin's picture, before that is scaled.
float shadowBelow(const Resources& resources)
{
    return resources.pick(0.f, 10.f, 10.f);
}

// Adds the text inside the ring of a large coin.
TextBox& addAmount(Resources& resources, Node& parent, Size coin, float scale)
{
    const float inset = std::trunc(scale * resources.pick(30.f, 30.f, 20.f));
    const float width = std::trunc(coin.width - 2 * inset), fontSize = std::trunc(width / 2.5f);
    auto& box = parent.add<TextBox>(resources, Size{width, std::trunc(coin.height - 2 * inset)}, boldText(fontSize));
    box.label().setEffect(outline(fontSize));
    box.setPosition(inset, inset);
    return box;
}

template <class MakeCoin> std::unique_ptr<Node> stack(int count, float step, MakeCoin makeCoin)
{
    auto coins = Node::make<Node>();
    for (int i = 0; i < count; ++i)
        coins->insert(makeCoin(), 0).setY(float(i) * step);
    return coins;
}
}

std::string coinAmount(std::int64_t amount)
{
    return "$" + shortNumber(amount / 100);
}

void AmountCoin::build()
{
    auto& image = add(coin(m_resources, Art::LOBBY_GAME_COIN));
    float scale = 1;
    if (m_most.width > 0)
        scale = std::min(scale, m_most.width / image.width());
    if (m_most.height > 0)
        scale = std::min(scale, m_most.height / image.height());
    image.setScale(scale);
    m_size = {image.width(), image.height() - scale * shadowBelow(m_resources)};
    m_amount = &addAmount(m_resources, *this, m_size, scale);
}

void AmountCoin::setAmount(std::int64_t amount)
{
    m_amount->setText(coinAmount(amount));
}

std::unique_ptr<Node> coinStack(Resources& resources, int count, std::string text)
{
    auto coins = stack(count, resources.pick(16.f, 16.f, 8.f), [&] { return coin(resources, Art::LOBBY_GAME_COIN); });
    const auto& top = *coins->children().back();
    addAmount(resources, *coins, {top.width(), top.height() - shadowBelow(resources)}, 1).setText(std::move(text));
    return coins;
}

std::unique_ptr<Node> coinHeap(Resources& resources, int left, int right, int behind)
{
    const auto untidy = [&] {
        auto image = coin(resources, chance() < 0.5f ? Art::POPUP_CREDITS_COIN1 : Art::POPUP_CREDITS_COIN2);
        image->setX(roundHalfUp(chance() * resources.pick(10.f, 10.f, 3.f)));
        return image;
    };
    struct Stack {
        int count;
        float x;
        float bottom; // the nearer a stack is to the viewer, the lower it stands
    };
    const auto stacks = behind > 0
        ? std::vector<Stack>{{behind, resources.pick(160.f, 160.f, 60.f), 0},
            {right, resources.pick(330.f, 330.f, 130.f), resources.pick(90.f, 90.f, 30.f)},
            {left, 0, resources.pick(110.f, 110.f, 40.f)}}
        : std::vector<Stack>{{right, resources.pick(190.f, 190.f, 80.f), 0}, {left, 0, resources.pick(50.f, 50.f, 15.f)}};
    auto heap = Node::make<Node>();
    float top = std::numeric_limits<float>::infinity();
    for (const auto& [count, x, bottom] : stacks) {
        auto& coins = heap->add(stack(count, resources.pick(27.f, 27.f, 12.f), untidy));
        coins.setPosition(x, bottom - std::ceil(coins.height()));
        top = std::min(top, coins.y());
    }
    for (const auto& coins : heap->children())
        coins->setY(coins->y() - top); // the highest stack begins at 0
    return heap;
}
