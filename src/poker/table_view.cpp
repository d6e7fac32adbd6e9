#include "poker/table_view.h"
#include "controls/drawers.h"
#include "core/numbers.h"
#include "core/text.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/page_frame.h"
#include "kit/popup_style.h"
#include "kit/screens.h"
#include "kit/text_keys.h"
#include "poker/footer/footer.h"
#include "poker/game_background.h"
#include "poker/paytable/paytable.h"
#include "poker/table/double_up_words.h"
#include "poker/table/level_row.h"
#include "poker/table_events.h"
#include "poker/text_keys.h"
#include "sound/audio_manager.h"

void TableView::build()
{
    auto& resources = m_look.resources;
    const Size stage{screenWidth(resources), resources.stage.stageSize().height - PageFrame(resources).gameFooter};
    const float width = usableWidth(resources);
    if (resources.app.form == FormFactor::Phone)
        m_drawers = &add<Drawers>();
    auto& contents = m_drawers ? m_drawers->setContent(make<Node>()) : *this;
    contents.add<GameBackground>(m_look, stage);
    m_footer = &contents.add<Footer>(m_look, m_round, m_place.gameId);
    m_footer->setY(std::ceil(stage.height - m_footer->height()));

    auto& usable = contents.add<Node>();
    usable.setPosition(roundHalfUp((stage.width - width) / 2), m_place.headerHeight);
    m_levels = &usable.add<LevelRow>(resources, m_place.gameId, width);
    addPaytable(usable);
    constexpr float Widest = 1118; // on a longer phone the cards stay together
    const float row = std::min(width - 2 * PADDING, Widest);
    m_hand = &usable.add<Hand>(m_look, row);
    m_hand->setX(roundHalfUp((width - row) / 2));
    m_words = &usable.add<DoubleUpWords>(m_look, width - 2 * PADDING);
    m_words->setX(PADDING);
    layOut();
    m_levels->on(LevelRow::LOGO_HAS_COME, lifetime(), [this] { layOut(); });

    m_footer->on(DEAL_OR_DRAW, lifetime(), [this] { pressMainButton(); });
    m_footer->on(DOUBLE_UP, lifetime(), [this] { m_round.doubleUp(); });
    m_footer->on(BET_CHANGE, lifetime(), [this] { m_paytable->setBet(m_footer->betChoice().bet()); });
    m_hand->on(HELD_CHANGE, lifetime(), [this] { m_round.hold(m_hand->heldCardIndices()); });
    m_hand->on(DEAL_OR_DRAW, lifetime(), [this] { pressMainButton(); });
    m_hand->on(PILL_GONE, lifetime(), [this] { m_round.wasRead(); });
    listenToRound();
    setDoubleUp(false);
    refresh();
}

void TableView::addPaytable(Node& usable)
{
    const auto bet = m_footer->betChoice().bet();
    if (!m_drawers) {
        m_paytable = m_inlinePaytable = &usable.add<InlinePaytable>(m_look, m_paylines, bet);
        return;
    }
    m_paytable = &m_drawers->setDrawer(Side::Top, make<PaytableScreen>(m_look, m_paylines, bet, m_place.headerHeight));
    m_paytable->on(CLOSE, lifetime(), [this] { togglePaytable(); });
}

void TableView::togglePaytable()
{
    if (m_drawers)
        m_drawers->toggle(Side::Top);
}

// The free height is shared evenly by the gaps between the parts. In a web page a logo stands in place of the level meters, and
// has fixed gaps above and below it.
void TableView::layOut()
{
    const auto& resources = m_look.resources;
    const float height = m_footer->y() - m_place.headerHeight;
    const float paytable = m_inlinePaytable ? m_inlinePaytable->height() : 0;
    const float aboveFooter = resources.pick(0.f, 10.f, 20.f); // added to the lowest gap
    const bool hasMeters = m_levels->hasMeters();
    const float free = height - aboveFooter - m_levels->height() - paytable - m_hand->height() - (hasMeters ? 0 : 2 * PADDING);
    // One gap is below the hand, one below the paytable, and one each above and below the meters.
    const int gaps = 1 + (m_inlinePaytable != nullptr) + (hasMeters ? 2 : 0);
    const float gap = free / float(gaps), above = hasMeters ? gap : PADDING;
    m_levels->place(roundHalfUp(above));
    const float below = above; // the gaps above and below the meters or the logo are equal
    const float paytableY = roundHalfUp(std::trunc(above + m_levels->height()) + below);
    if (m_inlinePaytable)
        m_inlinePaytable->setY(paytableY);
    m_hand->setY(m_inlinePaytable ? roundHalfUp(paytableY + paytable + gap) : paytableY);
    // The words stand in the middle of what a double-up hides: the paytable of a web page, elsewhere all that is above the cards.
    m_words->setY(roundHalfUp(resources.app.form == FormFactor::Web ? paytableY + paytable / 2 : m_hand->y() / 2));
}

void TableView::listenToRound()
{
    const auto hear = [this](auto event, auto show) {
        m_round.on(event, lifetime(), [this, show](const auto& data) { (this->*show)(data); });
    };
    hear(Round::DEALT, &TableView::showDealt);
    hear(Round::DRAWN, &TableView::showDrawn);
    hear(Round::DOUBLE_UP_DEALT, &TableView::showDoubleUp);
    hear(Round::DECIDED, &TableView::showDecided);
    hear(Round::RESET, &TableView::reset);
    m_round.on(Round::HURRY, lifetime(), [this] { m_hand->forceComplete(); });
    m_round.on(Round::CHANGED, lifetime(), [this] { refresh(); });
    m_round.on(Round::COLLECTED, lifetime(), [this] {
        m_words->setMusic(false);
        m_hand->skipNextCardBackSound(); // each card sounds by itself when it turns back, in place of one sound for all
        if (!m_round.collectsItself()) // a win that is collected without a press stays visible
            m_footer->rollWinDown();
    });
    m_round.on(Round::LEVELS, lifetime(), [this] {
        m_levels->refresh();
        m_footer->showLevels();
    });
    m_round.on(Round::RESTORED, lifetime(), [this](std::int64_t bet) {
        m_betAfter = m_chosenBet;
        m_footer->betChoice().set(bet);
    });
    m_round.on(AppEvent::COMPLETE_CREDITS_ROLLUP, lifetime(), [this] { m_footer->finishRoll(); });
}

void TableView::pressMainButton()
{
    const auto bet = m_footer->betChoice().bet();
    if (m_round.canChangeBet())
        m_chosenBet = bet;
    m_round.press(bet);
}

void TableView::refresh()
{
    if (m_betAfter > 0 && m_round.canChangeBet())
        m_footer->betChoice().set(std::exchange(m_betAfter, 0));
    m_footer->refresh();
    m_hand->setHoldable(m_round.canHold());
    m_look.resources.screens.dispatch(Screens::ALLOW_HOME, m_round.canLeave());
}

void TableView::begin(std::function<void()> turned)
{
    m_turn.emplace();
    m_hand->setMessageText({});
    m_hand->setPillInteractive(false);
    const auto end = [this, turned = std::move(turned)] {
        m_round.turned();
        turned();
    };
    // The round ends as soon as the table is removed, but the cards go on until the frame ends.
    m_hand->on(COMPLETE, *m_turn, lifetime().bind(end));
}

void TableView::setDoubleUp(bool isDoubleUp)
{
    if (m_words->isVisible() != isDoubleUp)
        m_look.resources.stage.dissolve();
    m_words->setVisible(isDoubleUp);
    m_levels->setVisible(!isDoubleUp || !m_levels->hasMeters()); // in a web page the logo stays
    if (m_inlinePaytable)
        m_inlinePaytable->setShown(!isDoubleUp);
    m_hand->setHeldInFront(isDoubleUp);
    m_hand->setHeldButtonLocale(isDoubleUp ? HandGenericMessage::DOUBLE_UP_CHOOSE : HandGenericMessage::HELD);
}

void TableView::showDealt(const Round::Dealt& dealt)
{
    m_words->setMusic(false);
    setDoubleUp(false);
    m_paytable->highlight(-1);
    m_hand->unDimAndUnHighlightAll();
    begin([this, dealt] {
        if (!dealt.held.empty()) { // a player for whom no cards are held gets no other hint either
            m_hand->setAutoHoldIndices(dealt.held);
            m_look.resources.stage.ignorePresses(*m_hand); // a tap that was meant to hold a card would release it
            m_paytable->highlight(dealt.handType);
        }
        if (!dealt.sound.empty())
            m_look.resources.audio.play(dealt.sound);
    });
    m_hand->setHand(dealt.hand, Hand::Held::Released, Hand::Pays::No); // the cards turn back only after a pill, and none follows
}

void TableView::showDrawn(const Round::Drawn& drawn)
{
    setDoubleUp(false); // a hand that comes back may follow a lost double-up
    begin([this, drawn] { showResult(drawn); });
    m_hand->setMessageSound(drawn.sound, drawn.handType >= 0 ? PillSounds::Yes : PillSounds::No);
    m_hand->setHand(drawn.hand, Hand::Held::Kept, drawn.won > 0 ? Hand::Pays::Yes : Hand::Pays::No);
}

void TableView::showResult(const Round::Drawn& drawn)
{
    const auto& texts = m_look.resources.texts;
    if (drawn.winningCards) {
        const auto cards = m_hand->cardIds();
        for (int slot = 0; slot < Hand::CARDS; ++slot) {
            const auto& winning = *drawn.winningCards;
            const bool wins = std::find(winning.begin(), winning.end(), cards[std::size_t(slot)]) != winning.end();
            m_hand->setCardHighlighted(slot, wins);
            m_hand->setCardFrontDimmed(slot, !wins);
        }
    }
    const auto highlighted = m_hand->highlightedIds(); // none if the hand has lost, or if the winning cards are not known
    m_paytable->highlight(drawn.handType, highlighted.empty() ? m_hand->cardIds() : highlighted);
    if (drawn.won < 1) {
        m_hand->setMessageText(texts.get(HandResultMessage::PLAY_AGAIN));
        m_hand->setPillInteractive(true);
        m_look.resources.stage.ignorePresses(*m_hand); // a tap on the cards would bet again before he has read them
        return;
    }
    auto name = upperCase(texts.get(PaylineMessage::handName(drawn.handType)), texts.language());
    std::replace(name.begin(), name.end(), '\n', ' ');
    m_hand->setMessageText(
        texts.get(HandResultMessage::WON_AMOUNT, {{std::string(Placeholder::WIN), moneyText(drawn.won)}}), PillType::Win, name);
}

void TableView::showDoubleUp(const Round::DoubleUpDealt& dealt)
{
    setDoubleUp(true);
    m_words->setMusic(true);
    m_hand->unDimAndUnHighlightAll();
    begin([this, picked = dealt.picked] {
        if (picked < 1 || !m_hand->heldCardIndices().empty())
            return; // no card was picked before an interruption, or the player has picked one meanwhile
        m_hand->setAutoHoldIndices({picked});
        m_round.hold({picked}); // from now on the pick counts, and the main button can be pressed
    });
    m_hand->setDoubleUp(dealt.dealer);
}

void TableView::showDecided(const Round::Decided& decided)
{
    setDoubleUp(true); // not shown yet if the player has just come back to this hand
    m_words->setMusic(true);
    for (int slot = 1; slot < Hand::CARDS; ++slot) {
        m_hand->setCardBackDimmed(slot, slot != decided.picked);
        m_hand->setCardFrontDimmed(slot, slot != decided.picked);
    }
    begin([this, decided] { showResult(decided); });
    m_hand->setMessageSound(std::string(decided.sound), decided.won > 0 ? PillSounds::Yes : PillSounds::No);
    m_hand->setDoubleUp(decided.dealer, decided.others, decided.won > 0 ? Hand::Pays::Yes : Hand::Pays::No, decided.picked);
}

void TableView::showResult(const Round::Decided& decided)
{
    const auto& texts = m_look.resources.texts;
    if (decided.won > 0) {
        m_hand->setCardHighlighted(decided.picked, true);
        m_hand->setMessageText(texts.get(decided.isPush ? HandResultMessage::PUSH : HandResultMessage::WINNER),
            decided.isPush ? PillType::Push : PillType::Win);
        return;
    }
    m_words->setMusic(false);
    m_hand->setMessageText(texts.get(HandResultMessage::LOSE), PillType::Lose);
    m_hand->on(CLOSE, *m_turn, [this] { // the hand turns its cards back by itself after a while
        m_paytable->highlight(-1);
        setDoubleUp(false);
    });
}

void TableView::reset(Round::Cards cards)
{
    m_turn.reset();
    m_words->setMusic(false);
    setDoubleUp(false);
    if (cards == Round::Cards::Stay)
        return;
    m_paytable->highlight(-1);
    m_hand->setMessageText({});
    m_hand->reset();
}

Node& TableView::winMeter() const
{
    return m_footer->winMeter();
}

void TableView::stopMusic()
{
    m_words->stopMusic();
}

void TableView::setBetWithinBalance()
{
    m_footer->betChoice().fitToBalance();
}
