#include "poker/paytable/sample_hand.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "poker/paytable/small_card.h"
#include "poker/table_art_names.h"
#include "poker/table_sounds.h"
#include "sound/audio_manager.h"

namespace {
constexpr float HIDDEN_Y = 5; // below the clip, which hides the card there
constexpr int APART = 50; // milliseconds from card to card
constexpr int STAYS_UP = 4000; // milliseconds
}

SampleHand::~SampleHand()
{
    if (m_sound)
        m_sound->stop();
}

void SampleHand::build()
{
    constexpr float Border = 5;
    // How far the background reaches above the cards. In a page, it also covers a name of two lines in the entry above.
    const float above = m_look.resources.pick(Border, Border, 9.f);
    // A rising card goes a little too far before it comes to rest, so the clip leaves room above the cards.
    setClip(Rectangle{0, -2 * m_size.height, m_size.width, 2 * m_size.height});
    m_background = &add(panel(m_look.resources, TableArt::PAYTABLE_INTERACTIVE_BG, Insets{6, 6, 6, 6}, 0));
    m_background->setPosition(Border, -m_size.height - above);
    // The background reaches below the clip, so that its lower corners, which are round, are not visible.
    m_background->setSize(m_size.width - 2 * Border, m_size.height + above + Border + PADDING);
    m_background->setAlpha(0);
    m_place = &add<Node>();
}

// The cards stand side by side if there is room; otherwise they overlap.
void SampleHand::lay(const std::vector<int>& cards, float y)
{
    m_shown = cards;
    m_cards.clear();
    m_place->removeChildren();
    for (const int card : cards)
        m_cards.push_back(&m_place->add<SmallCard>(m_look, card));
    if (cards.empty())
        return;
    constexpr float Overlap = 5; // of the frames of two cards side by side
    const float card = m_cards[0]->width(), steps = float(cards.size() - 1);
    const float step = steps > 0 ? std::min(card - Overlap, (m_size.width - 2 * PADDING - card) / steps) : 0;
    const float left = (m_size.width - steps * step - card) / 2;
    for (std::size_t i = 0; i < m_cards.size(); ++i)
        m_cards[i]->setPosition(roundHalfUp(left + float(i) * step), y);
}

void SampleHand::raise(const std::vector<int>& cards, Stay stay)
{
    if (cards.empty())
        return clear();
    lay(cards, HIDDEN_Y);
    m_state = State::Up;
    play(TableSound::CARDS_SLIDE_UP);
    fade(1);
    for (std::size_t i = 0; i < m_cards.size(); ++i) {
        const auto hold = [this, i, stay] {
            if (stay == Stay::Shortly && m_state == State::Up) // a tap may have begun to lower the cards
                m_cards[i]->wait(STAYS_UP, [this, i] { lowerCard(i); });
        };
        m_cards[i]->slideTo(-m_size.height, hold, double(i) * APART / 1000);
    }
}

// The cards go down one after the other. A card that still rises goes on until it is its turn.
void SampleHand::lower()
{
    m_state = State::Lowering;
    for (std::size_t i = 0; i < m_cards.size(); ++i)
        m_cards[i]->wait(int(i) * APART, [this, i] { lowerCard(i); });
}

void SampleHand::lowerCard(std::size_t card)
{
    const bool isLast = card + 1 == m_cards.size();
    if (card == 0) {
        m_state = State::Lowering;
        play(TableSound::CARDS_SLIDE_DOWN);
    }
    if (isLast)
        fade(0);
    m_cards[card]->slideTo(HIDDEN_Y, [this, isLast] {
        if (isLast) {
            m_state = State::Down;
            lay({}, 0);
        }
    });
}

void SampleHand::show(const std::vector<int>& cards)
{
    if (m_state == State::Up && cards == m_shown)
        return;
    m_state = State::Up;
    lay(cards, -m_size.height);
    m_background->setAlpha(1);
}

void SampleHand::clear()
{
    m_state = State::Down;
    lay({}, 0);
    m_fade.reset();
    m_background->setAlpha(0);
    if (m_sound)
        std::exchange(m_sound, nullptr)->stop();
}

void SampleHand::fade(float alpha)
{
    m_fade.emplace();
    m_look.resources.stage.motion().tween(
        *m_fade, {.seconds = 0.5}, m_background->alpha(), alpha, [this](float step) { m_background->setAlpha(step); });
}

void SampleHand::play(std::string_view sound)
{
    if (m_sound)
        m_sound->stop();
    m_sound = m_look.resources.audio.play(sound);
}
