#include "poker/table/card_front.h"
#include "assets/asset_store.h"
#include "core/log.h"
#include "display/sheet.h"
#include "poker/table_art_names.h"

namespace {
const Logger logger("CardFront");

constexpr int JACK = 9; // the rank of a jack; queen, king and ace follow

std::string_view symbolOf(int rank) // the large figure of a jack, queen or king; empty: the card has none
{
    constexpr std::string_view Symbols[]{TableArt::SYMBOL_JACK, TableArt::SYMBOL_QUEEN, TableArt::SYMBOL_KING};
    return rank >= JACK && rank < JACK + 3 ? Symbols[rank - JACK] : std::string_view();
}

std::string cornerOf(Card card) // the rank in the upper left corner
{
    constexpr std::string_view Letters[]{TableArt::NUM_JACK, TableArt::NUM_QUEEN, TableArt::NUM_KING, TableArt::NUM_ACE};
    if (card.isJoker())
        return std::string(TableArt::NUM_JOKER);
    if (card.rank() >= JACK)
        return std::string(Letters[card.rank() - JACK]);
    return std::string(TableArt::NUM_PREFIX) + std::string(card.rankName());
}

std::string_view pipOf(Suit suit) // the picture of the suit's sign, already in the colour of the suit
{
    constexpr std::string_view Pips[]{
        TableArt::SUIT_CLUB_LARGE, TableArt::SUIT_DIAMOND_LARGE, TableArt::SUIT_HEART_LARGE, TableArt::SUIT_SPADE_LARGE};
    return Pips[int(suit)];
}
}

void CardFront::setCard(int id)
{
    if (id != Card::NONE && !Card::fromId(id)) {
        logger.warn("There is no card {id}", {{"id", id}});
        id = Card::NONE;
    }
    if (std::exchange(m_card, id) != id)
        compose();
}

void CardFront::compose()
{
    const auto& resources = m_look.resources;
    const auto& art = resources.assets;
    std::vector<Layer> layers;
    // `across` and `down` say which point of the picture lies at the anchor: 0, 0 is its upper left corner, 1, 1 the lower right.
    const auto hang = [&](TexturePtr texture, Point anchor, float across = 0, float down = 0, Colour tint = 0xFFFFFF,
                          float scale = 1) {
        const Size size = scale == 1 ? texture->size
                                     : Size{roundHalfUp(texture->size.width * scale), roundHalfUp(texture->size.height * scale)};
        const Rectangle place{
            anchor.x - roundHalfUp(size.width * across), anchor.y - roundHalfUp(size.height * down), size.width, size.height};
        const bool isShrunk = scale < 1 || !m_hasShadow; // only the small cards of the paytable have no shadow
        layers.push_back({isShrunk ? smoothed(texture) : std::move(texture), place, tint});
    };
    // The shadow comes first, below the card. It comes last if the card is dimmed, since it then darkens the card.
    const auto shadow = m_hasShadow ? art.texture(TableArt::CARD_SHADOW) : nullptr;
    if (shadow && !isDimmed())
        hang(shadow, {});
    const auto front = art.texture(TableArt::CARD_FRONT);
    const auto [width, height] = front->size;
    hang(front, {});

    if (const auto card = Card::fromId(m_card)) {
        const float edge = resources.pick(10.f, 10.f, 5.f);
        const bool isBlack = !card->isJoker() && (card->suit() == Suit::Clubs || card->suit() == Suit::Spades);
        const Colour ink = isBlack ? 0 : 0xFFFFFF; // ranks and figures are drawn in red, and white leaves them so
        hang(art.texture(cornerOf(*card)), {edge, edge}, 0, 0, ink);
        if (card->isJoker()) {
            hang(art.texture(TableArt::SYMBOL_JOKER), {width, height - resources.pick(15.f, 15.f, 10.f)}, 1, 1);
        } else {
            constexpr float SmallPip = 0.4f;
            const auto pip = art.texture(pipOf(card->suit()));
            hang(pip, {edge, resources.pick(60.f, 60.f, 40.f)}, 0, 0, 0xFFFFFF, SmallPip);
            hang(pip, {roundHalfUp(width / 2), height - resources.pick(20.f, 20.f, 15.f)}, 0.5f, 1);
            if (const auto symbol = symbolOf(card->rank()); !symbol.empty())
                hang(art.texture(symbol), {width - edge, edge}, 1, 0, ink);
        }
        if (m_look.isWild(m_card))
            if (auto label = art.findTexture(m_look.files.wildLabel().name))
                hang(std::move(label), {0, height}, 0, 1);
    }
    if (shadow && isDimmed())
        hang(shadow, {});
    setLayers(std::move(layers), shadow ? shadow->size : front->size);
}
