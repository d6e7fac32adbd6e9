#include "poker/table/hand.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/text_formats.h"
#include "platform/platform.h"
#include "poker/table_events.h"
#include "poker/table_sounds.h"
#include "poker/text_keys.h"
#include "sound/audio_manager.h"

Hand::Hand(const TableLook& look, float width)
    : m_look(look)
    , m_width(width)
{
}

void Hand::build()
{
    constexpr float DealerSize = 18;
    constexpr int TurnBackAfter = 10'000; // milliseconds
    for (int slot = 0; slot < CARDS; ++slot) {
        auto& card = add<CardHolder>(m_look, slot);
        const float space = (m_width - CARDS * card.width()) / (CARDS - 1);
        card.setX(roundHalfUp(float(slot) * (card.width() + space)));
        m_cards[std::size_t(slot)] = &card;
    }
    const Size card{m_cards[0]->width(), m_cards[0]->height()};
    m_message = &add<HandMessage>(m_look, roundHalfUp(4 * card.width));
    m_message->setPosition(roundHalfUp((m_width - m_message->width()) / 2), roundHalfUp((card.height - m_message->height()) / 2));
    m_message->on(DEAL_OR_DRAW, lifetime(), [this] { dispatch(DEAL_OR_DRAW); });
    m_message->on(CLOSE, lifetime(), [this] {
        if (m_turn->turnsBack)
            m_look.resources.platform.loop().after(TurnBackAfter, m_turn->lifetime, [this] { reset(); });
        dispatch(PILL_GONE);
    });

    m_dealer = &add<Label>(m_look.resources.fonts, plainText(DealerSize), m_look.resources.texts.get(HandGenericMessage::DEALER));
    m_dealer->setWidth(card.width);
    m_dealer->setY(-DealerSize - PADDING);
    m_dealer->setVisible(false);

    on(ADDED_TO_STAGE, lifetime(), [this] {
        if (!m_turn) // only the first time, and only if no cards lie there yet
            reset();
    });
    listenToPlayer();
    addCommands();
}

float Hand::height() const
{
    return m_cards[0]->height();
}

int Hand::stagger() const
{
    constexpr int Least = 100; // milliseconds; also at turbo speed the cards come one after the other
    return std::max(Least, CardHolder::flipMilliseconds(m_look));
}

void Hand::begin(Mode mode, bool mayTurnBack)
{
    m_turn = std::make_unique<Turn>();
    m_turn->turnsBack = mayTurnBack && m_look.choices().cardFlipAfterLose;
    m_dealer->setVisible(mode == Mode::DoubleUp);
}

void Hand::turn(int slot, std::optional<int> card, int delay, std::string sound)
{
    ++m_turn->waitsFor;
    auto task = [this, &holder = *find(slot), card, sound = std::move(sound)] {
        auto end = m_turn->lifetime.bind([this] { turned(); });
        if (card)
            holder.turnToFront(*card, std::move(end));
        else
            holder.turnToBack(std::move(end));
        if (!sound.empty())
            m_look.resources.audio.play(sound);
    };
    if (delay > 0)
        m_look.resources.platform.loop().after(delay, m_turn->lifetime, std::move(task));
    else
        task();
}

void Hand::show(int slot, int card, int delay)
{
    std::string sound;
    if (card != Card::NONE) {
        ++m_turn->sounds;
        // A card that lies face up turns all the way round, except at turbo speed.
        const bool isFull = find(slot)->isFront() && !m_look.isTurbo();
        sound = isFull ? TableSound::fullTurn(m_turn->sounds) : TableSound::halfTurn(m_turn->sounds);
    }
    turn(slot, card, delay, std::move(sound));
}

void Hand::turnDown(int first, std::string_view sound)
{
    const bool isSingle = sound.empty() || m_look.isTurbo() || m_look.theme() == TableTheme::CLASSIC;
    for (int slot = first; slot < CARDS; ++slot) {
        std::string heard;
        if (isSingle)
            heard = TableSound::halfTurn(slot + 1);
        else if (slot == first)
            heard = sound;
        turn(slot, std::nullopt, slot * stagger(), std::move(heard));
    }
}

void Hand::turned()
{
    if (--m_turn->waitsFor == 0)
        m_look.resources.platform.loop().nextFrame(m_turn->lifetime, [this] { dispatch(COMPLETE); });
}

void Hand::setHand(std::vector<int> cards, Held held, Pays pays)
{
    begin(Mode::Play, pays == Pays::No);
    for (auto* card : m_cards) {
        if (!card->isHeld())
            continue;
        const auto kept = held == Held::Kept ? std::find(cards.begin(), cards.end(), card->card()) : cards.end();
        if (kept == cards.end())
            card->setHeld(false); // a new card comes
        else
            cards.erase(kept); // what stays in `cards` is for the other places
    }
    auto& dealt = m_turn->dealt;
    auto next = cards.begin();
    int delay = 0;
    for (int slot = 0; slot < CARDS; ++slot) {
        auto& card = *find(slot);
        if (card.isHeld()) {
            card.setHeld(false);
            dealt.push_back(card.card());
            continue;
        }
        if (next == cards.end())
            m_log.warn("No card came for place {slot}", {{"slot", slot}});
        card.removeHighlight();
        dealt.push_back(next == cards.end() ? Card::NONE : *next++);
        show(slot, dealt.back(), delay);
        delay += stagger();
    }
    turned();
}

void Hand::setDoubleUp(int dealer)
{
    begin(Mode::DoubleUp);
    for (auto* card : m_cards)
        card->setHeld(false);
    show(0, dealer, 0);
    turnDown(1, TableSound::DOUBLE_UP_CARD_BACK);
    turned();
}

void Hand::setDoubleUp(int dealer, const std::vector<int>& others, Pays pays, int chosen)
{
    constexpr int OthersDelay = 250; // milliseconds
    begin(Mode::DoubleUp, pays == Pays::No);
    for (auto* card : m_cards)
        card->setHeld(false);
    // If the dealer's card lies face up already, it does not turn, even if the server now names another one.
    if (dealer != Card::NONE && !m_cards[0]->isFront())
        show(0, dealer, 0);
    else if (dealer != Card::NONE && m_cards[0]->card() != dealer)
        m_cards[0]->forceTo(dealer);
    for (int slot = 1; slot < CARDS; ++slot) {
        const bool hasCard = std::size_t(slot) <= others.size();
        if (!hasCard)
            m_log.warn("No card came for place {slot}", {{"slot", slot}});
        show(slot, hasCard ? others[std::size_t(slot - 1)] : Card::NONE, slot == chosen ? 0 : OthersDelay);
    }
    turned();
}

void Hand::reset()
{
    begin(Mode::Play);
    unDimAndUnHighlightAll();
    const auto sound = std::exchange(m_soundsSingle, false) ? std::string_view() : TableSound::CARD_BACK;
    if (!std::all_of(m_cards.begin(), m_cards.end(), [](const CardHolder* card) { return card->isBack(); }))
        turnDown(0, sound);
    // Without a last call of turned(), COMPLETE does not come.
    m_look.resources.platform.loop().nextFrame(m_turn->lifetime, [this] { dispatch(CLOSE); });
}

void Hand::forceComplete()
{
    if (m_turn->waitsFor == 0 || m_turn->dealt.empty())
        return;
    const auto dealt = std::move(m_turn->dealt);
    begin(Mode::Play, m_turn->turnsBack);
    for (int slot = 0; slot < CARDS; ++slot)
        find(slot)->forceTo(dealt[std::size_t(slot)]);
    turned();
}

void Hand::setMessageText(std::string text, PillType type, std::string upperText)
{
    if (text.empty())
        setMessageSound({});
    m_message->setText(std::move(text), type, std::move(upperText));
}

void Hand::setMessageSound(std::string name, PillSounds pillSounds)
{
    m_message->setMessageSound(std::move(name), pillSounds);
}

void Hand::unDimAndUnHighlightAll()
{
    for (auto* card : m_cards) {
        card->setFrontDimmed(false);
        card->setBackDimmed(false);
        card->setHighlighted(false);
    }
}

void Hand::setCardBackDimmed(int slot, bool dimmed)
{
    if (auto* card = find(slot))
        card->setBackDimmed(dimmed);
}

void Hand::setCardFrontDimmed(int slot, bool dimmed)
{
    if (auto* card = find(slot))
        card->setFrontDimmed(dimmed);
}

void Hand::setCardHighlighted(int slot, bool highlighted)
{
    if (auto* card = find(slot))
        card->setHighlighted(highlighted);
}

std::vector<int> Hand::heldCardIndices() const
{
    std::vector<int> slots;
    for (int slot = 0; slot < CARDS; ++slot)
        if (find(slot)->isHeld())
            slots.push_back(slot);
    return slots;
}

std::vector<int> Hand::cardIds() const
{
    std::vector<int> ids;
    for (const auto* card : m_cards)
        ids.push_back(card->card());
    return ids;
}

std::vector<int> Hand::highlightedIds() const
{
    std::vector<int> ids;
    for (const auto* card : m_cards)
        if (card->isHighlighted())
            ids.push_back(card->card());
    return ids;
}

void Hand::setHeldInFront(bool inFront)
{
    for (auto* card : m_cards)
        card->setHeldInFront(inFront);
}

void Hand::setHeldButtonLocale(std::string_view key)
{
    for (auto* card : m_cards)
        card->setHeldButtonLocale(key);
}
