#include "page/page_footer.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "model/model.h"
#include "page/friends_bar.h"
#include "page/legal_links.h"
#include "page/ticker.h"

void PageFooter::build()
{
    const float lobbyWidth = usableWidth(m_resources) - 2 * PADDING; // that of the lobby's games
    const float width = m_frame.isFullWidth ? PageFrame::COLUMN : lobbyWidth;
    float y = m_frame.topPadding;
    if (m_resources.model.player.accountTypeId == AccountTypeId::FACEBOOK) {
        m_friendsBar = &add<FriendsBar>(
            m_resources, width, m_frame.isFullWidth ? m_frame.gameFooter - m_frame.belowTicker : PageFrame::FRIENDS_HEIGHT);
        m_friendsBar->setY(m_frame.belowTicker);
        m_ticker = &add<Ticker>(m_resources, width, m_frame.topPadding);
        m_ticker->setY(y);
        y = m_frame.belowTicker + PageFrame::FRIENDS_HEIGHT;
    }
    y += PageFrame::LEGAL_PADDING;
    // In the lobby, the background of the legal links reaches from LEGAL_PADDING above them to the lower edge of the stage. That
    // edge is `lowest` below the top of the footer: see place().
    const float lowest = roundHalfUp((m_frame.footer + m_frame.gameFooter) / 2);
    m_legal = &add<LegalLinks>(m_resources, lobbyWidth, lowest - y + PageFrame::LEGAL_PADDING);
    m_legal->setY(y);
    m_resources.stage.on(RESIZE, lifetime(), [this] { place(); });
    show(Screen::Lobby);
}

void PageFooter::show(Screen screen, int gameId)
{
    m_screen = screen;
    if (m_friendsBar) {
        if (screen != Screen::Loading) // the friends' levels change only when the game is there
            m_friendsBar->setGame(screen == Screen::Game ? gameId : Resources::NOT_IN_GAME);
        m_friendsBar->setTouchable(screen != Screen::Loading);
        m_ticker->setInGame(screen == Screen::Game);
    }
    place();
}

void PageFooter::place()
{
    const auto stage = m_resources.stage.stageSize();
    const bool isInGame = m_screen == Screen::Game;
    // In the lobby the footer has `free` pixels more than it needs, and stands in the middle of its room.
    const float free = m_frame.footer - m_frame.gameFooter;
    const float width = m_frame.isFullWidth ? stage.width : usableWidth(m_resources) - 2 * PADDING;
    setPosition(
        roundHalfUp((stage.width - width) / 2), stage.height - m_frame.footer + (isInGame ? free : roundHalfUp(free / 2)));
    m_legal->setWidth(width);
    if (!m_friendsBar)
        return;
    m_ticker->setWidth(width);
    m_friendsBar->setWidth(width);
    if (!m_frame.isFullWidth)
        return;
    // In a game the friends' background runs down behind the legal links.
    m_friendsBar->setBackgroundHeight(isInGame ? m_frame.gameFooter - m_friendsBar->y() : PageFrame::FRIENDS_HEIGHT);
    m_legal->showBackground(!isInGame);
    m_legal->setY(m_friendsBar->y() + PageFrame::FRIENDS_HEIGHT + (isInGame ? 0 : PageFrame::LEGAL_PADDING));
}
