#include "page/friends_bar.h"
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "core/text.h"
#include "core/texts.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/click_button.h"
#include "kit/page_frame.h"
#include "kit/popup_queue.h"
#include "page/art_names.h"
#include "page/friend_tile.h"

namespace {
constexpr float GAP = 3;

KnownPlayer oneself(const Player& player)
{
    return {{.userId = player.userId,
                .externalId = player.externalId,
                .accountTypeId = player.accountTypeId,
                .playerLevel = player.playerLevel(),
                .online = true,
                .displayName = player.displayName},
        player.gameLevels};
}
}

FriendsBar::FriendsBar(Resources& resources, float width, float backgroundHeight)
    : FooterStrip(resources, {width, PageFrame::FRIENDS_HEIGHT})
    , m_backgroundHeight(backgroundHeight)
{
}

void FriendsBar::build()
{
    FooterStrip::build();
    setBackground(Art::FOOTER_FRIENDS_BACKGROUND, m_backgroundHeight);
    const auto [width, height] = contentsSize();
    const auto tile = m_resources.assets.texture(Art::FOOTER_FRIENDS_OUTLINE)->size;
    m_step = tile.width + GAP;
    auto& left = addArrow();
    auto& right = addArrow();
    const float row = PER_PAGE * m_step - GAP, pair = 2 * tile.width + GAP, arrow = left.width();
    // Three equal parts stay free: one at each side of the friends, and one at the right end. An arrow divides each of the first
    // two: one third lies between arrow and friends.
    const float free = (width - row - pair - 2 * arrow) / 3, top = roundHalfUp((height - tile.height) / 2);

    auto& window = contents().add<Node>();
    window.setPosition(roundHalfUp(free + arrow), top);
    constexpr float Glow = 4; // the glow around the tiles of those who are online
    window.setClip(Rectangle{-Glow, -Glow, row + 2 * Glow, tile.height + 2 * Glow});
    m_row = &window.add<Node>();
    addOwnTiles(roundHalfUp(width - free - pair), top);

    left.setX(roundHalfUp(2 * free / 3));
    right.setX(roundHalfUp(window.x() + row + free / 3 + arrow));
    right.setScale(-1, 1); // mirrored, so that its x is that of its right edge
    // The last turn to the right may be shorter than a page. The next turn to the left is then as short, so that all pages begin
    // at the same places again.
    left.on(TRIGGERED, lifetime(), [this] { turnTo(std::max(0, (m_first - 1) / PER_PAGE * PER_PAGE)); });
    right.on(TRIGGERED, lifetime(), [this] { turnTo(std::min(m_first + PER_PAGE, lastFirst())); });
    m_left = &left;
    m_right = &right;
    arrange();
    m_resources.model.player.on(AppEvent::PLAYER_RECONNECT, lifetime(), [this] { arrange(); });
}

Button& FriendsBar::addArrow()
{
    auto& arrow = contents().add<ClickButton>(m_resources, AppSound::ICON_SNAP);
    arrow.setPicture(Art::FOOTER_FRIENDS_ARROW);
    arrow.setY(roundHalfUp((contentsSize().height - arrow.height()) / 2));
    return arrow;
}

void FriendsBar::addOwnTiles(float x, float y)
{
    constexpr int NoFriend = -1;
    contents().add(makeTile(NoFriend)).setPosition(x, y);
    m_oneself = &contents().add<FriendTile>(m_resources, oneself(m_resources.model.player));
    m_oneself->setPosition(x + m_step, y);
    const auto follow = [this] {
        // Otherwise a new level would tell the player how his hand ends before his cards do.
        if (!m_resources.popups.isNewsHeld())
            showOwnLevel();
    };
    m_resources.model.player.on(AppEvent::PLAYER_CHANGE_LEVEL, lifetime(), follow);
    m_resources.popups.on(PopupQueue::NEWS_FREED, lifetime(), follow);
}

std::unique_ptr<Node> FriendsBar::makeTile(int place)
{
    if (place >= 0 && place < int(m_friends.size())) {
        const auto& who = m_friends[std::size_t(place)];
        auto tile = make<FriendTile>(m_resources, who);
        tile->showLevel(who, m_gameId);
        return tile;
    }
    auto tile = make<InviteTile>(m_resources);
    tile->on(TRIGGERED, lifetime(), [this] {
        leaveFullScreen();
        m_inviter.ask();
    });
    return tile;
}

void FriendsBar::showOwnLevel()
{
    m_oneself->showLevel(oneself(m_resources.model.player), m_gameId);
}

void FriendsBar::setGame(int gameId)
{
    if (std::exchange(m_gameId, gameId) != gameId)
        arrange();
}

void FriendsBar::arrange()
{
    m_friends = m_resources.model.friends;
    const auto rank = [this](const KnownPlayer& who) {
        return std::tuple(
            !who.online, -std::int64_t{who.levelIn(m_gameId)}, upperCase(who.displayName, m_resources.texts.language()));
    };
    std::sort(m_friends.begin(), m_friends.end(), [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
    keepTiles(0, 0); // removes all
    m_turn.reset();
    m_first = std::min(m_first, lastFirst());
    m_row->setX(-float(m_first) * m_step);
    turnTo(m_first);
    showOwnLevel();
}

void FriendsBar::loadNeighbours()
{
    std::vector<ImageFile> portraits;
    const int last = std::min(m_first + 2 * PER_PAGE, int(m_friends.size()));
    for (int place = std::max(0, m_first - PER_PAGE); place < last; ++place)
        if (const auto account = FriendTile::accountOf(m_friends[std::size_t(place)]); !account.empty())
            portraits.push_back(m_resources.artFiles.portrait(account));
    m_resources.loader.loadLater({.images = std::move(portraits)}, m_neighbours.emplace());
}

void FriendsBar::keepTiles(int from, int to)
{
    std::erase_if(m_tiles, [from, to](const auto& tile) {
        const bool isGone = tile.first < from || tile.first >= to;
        if (isGone)
            tile.second->remove();
        return isGone;
    });
    for (int place = from; place < to; ++place)
        if (!m_tiles.contains(place)) {
            auto& tile = m_row->add(makeTile(place));
            tile.setX(float(place) * m_step);
            m_tiles[place] = &tile;
        }
}

void FriendsBar::turnTo(int first)
{
    const float from = -m_row->x() / m_step, to = float(first);
    m_first = first;
    m_left->setVisible(first > 0);
    m_right->setVisible(first < lastFirst());
    // Until the row has moved, it needs the tiles of both pages and of all places between them.
    keepTiles(int(std::min(from, to)), int(std::ceil(std::max(from, to))) + PER_PAGE);
    loadNeighbours();
    if (from == to)
        return;
    m_turn.emplace();
    m_resources.stage.motion().tween(
        *m_turn, {.seconds = 0.5, .ease = Ease::Out}, from, to, [this](float at) { m_row->setX(-roundHalfUp(at * m_step)); },
        [this] { keepTiles(m_first, m_first + PER_PAGE); });
}
