// How the player holds and picks cards: with his fingers, with the keys of a page, and by commands.
#include "core/console.h"
#include "display/stage.h"
#include "kit/copied_answer.h"
#include "kit/keys.h"
#include "poker/table/hand.h"
#include "poker/table_events.h"
#include "poker/table_sounds.h"
#include "sound/audio_manager.h"
#include <cstdlib>
#include <fmt/ranges.h>

void Hand::listenToPlayer()
{
    on(TOUCH, lifetime(), [this](const TouchEvent& event) { touch(event); });
    m_look.resources.keys.on(*this, [this](const KeyEvent& event) { press(event.character); });
}

void Hand::setHoldable(bool holdable)
{
    for (int slot = 0; slot < CARDS; ++slot)
        find(slot)->setHandCursor(holdable && !(slot == 0 && isDoubleUp())); // the dealer's card cannot be picked
    if (std::exchange(m_isHoldable, holdable) != holdable)
        m_fingers.clear();
}

void Hand::setAutoHoldIndices(const std::vector<int>& slots)
{
    m_look.resources.audio.play(TableSound::HOLD);
    for (const int slot : slots)
        if (auto* card = find(slot))
            card->setHeld(true);
}

// A finger toggles the card that it touches first, and each other one onto which it slides. If the touch is taken away, because
// the player scrolls the page around the game, the cards are held as they were before it.
void Hand::touch(const TouchEvent& event)
{
    std::optional<std::vector<int>> before;
    for (const auto& [id, finger] : m_fingers)
        // While the player waits for the server, the stage ends all touches, and all cards stay as they are.
        if (!before && !event.find(id) && stage()->takesTouches())
            before = finger.heldBefore;
    std::erase_if(m_fingers, [&event](const auto& finger) {
        const auto* touch = event.find(finger.first);
        return !touch || touch->phase == TouchPhase::Ended;
    });
    if (before && before != heldCardIndices()) {
        for (auto* card : m_cards)
            card->setHeld(false);
        setAutoHoldIndices(*before);
        dispatch(HELD_CHANGE);
    }
    for (const auto& touch : event.touches) {
        if (m_isHoldable && touch.phase == TouchPhase::Began)
            m_fingers[touch.id] = {.heldBefore = heldCardIndices()};
        const auto finger = m_fingers.find(touch.id);
        if (finger == m_fingers.end())
            continue;
        for (int slot = isDoubleUp() ? 1 : 0; slot < CARDS; ++slot)
            if (slot != finger->second.slot && find(slot)->ownBounds().contains(find(slot)->fromStage(touch.position))) {
                finger->second.slot = slot;
                toggle(slot);
                break;
            }
    }
}

void Hand::press(char32_t key)
{
    // The keys 1 to 5 stand for the five cards. In a double-up, 1 to 4 stand for the cards beside the dealer's.
    const int number = int(key) - '0', slot = isDoubleUp() ? number : number - 1;
    auto* card = number >= 1 ? find(slot) : nullptr;
    if (m_isHoldable && card)
        toggle(slot);
}

void Hand::toggle(int slot)
{
    auto& card = *find(slot);
    card.setHeld(!card.isHeld());
    if (isDoubleUp() && card.isHeld())
        for (auto* other : m_cards)
            if (other != &card)
                other->setHeld(false);
    const auto holdSound = isDoubleUp() ? TableSound::DOUBLE_UP_CARD_SELECT : TableSound::HOLD;
    m_look.resources.audio.play(card.isHeld() ? holdSound : TableSound::CANCEL_HOLD);
    dispatch(HELD_CHANGE);
}

void Hand::addCommands()
{
    auto& console = m_look.resources.console;
    console.add("getCardHand", "Returns the player's five card hand; use optional parameter q to copy result to clipboard",
        lifetime(), [this](const std::optional<std::string>& parameter) {
            return copiedAnswer(m_look.resources, fmt::format("Current hand: {}", fmt::join(cardIds(), ", ")), parameter);
        });
    console.add("clickAndHoldCard", "Clicks a card to hold or un-hold [1-5]", lifetime(), [this](const std::string& text) {
        const auto number = std::strtol(text.c_str(), nullptr, 10);
        if (!m_isHoldable)
            return std::string("Cards are not currently clickable.");
        if (number < 1 || number > CARDS)
            return fmt::format("Index is out of bounds (must be 1-5): {}.", number);
        if (isDoubleUp() && number == CARDS)
            return std::string("Valid card indices during double up are only 1-4.");
        toggle(int(number) - (isDoubleUp() ? 0 : 1));
        return fmt::format("Clicked {}card at index {}.", isDoubleUp() ? "double up " : "", number);
    });
}
