#include "poker/table/card_holder.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "platform/platform.h"
#include "poker/table_art_names.h"

namespace {
constexpr int EDGE_ON = 4; // in this frame of the card's animation, only the edge of the card is visible
}

int CardHolder::flipMilliseconds(const TableLook& look)
{
    const auto speed = look.choices().speed;
    return speed == VPPlaySpeed::Turbo ? 0 : speed == VPPlaySpeed::Fast ? 150 : 200;
}

void CardHolder::build()
{
    m_layers = &add<Node>();
    m_layers->setTouchable(false);
    m_glow = &m_layers->add(picture(m_look.resources, TableArt::CARD_GLOW));
    m_front = &m_layers->add<CardFront>(m_look);
    m_back = &m_layers->add<CardBack>(m_look);
    m_badge = &m_layers->add<CardFrontHeld>(m_look);
    for (Node* node : {static_cast<Node*>(m_glow), static_cast<Node*>(m_badge)}) {
        node->setPosition(roundHalfUp((width() - node->width()) / 2), roundHalfUp((height() - node->height()) / 2));
        node->setAlpha(0);
    }
    lay({m_badge}); // there is no card yet

    constexpr float Scale = 0.3f, Inset = 20;
    m_sparks = &add<Sparks>(m_look, TableArt::WILD_GLOW_BALL_XML, TableArt::WILD_THIN_STAR_XML, m_index);
    const Size face{m_front->width(), m_front->height()};
    const Point corner{face.width - Inset, face.height - Inset};
    m_sparks->setPosition(corner.x, corner.y);
    m_sparks->setScale(Scale);
    // No spark leaves the card. The clip is in the units of the sparks, which `Scale` has made smaller.
    m_sparks->setClip(Rectangle{-corner.x / Scale, -corner.y / Scale, face.width / Scale, face.height / Scale});
    m_sparks->setVisible(false);

    const auto reskin = [this] {
        m_glow->setTint(m_look.colours.colour("CardGlow"));
        if (m_animation) // the animation shows the card of the last theme
            layBack();
    };
    m_look.resources.skin.on(RESKIN, lifetime(), reskin);
    reskin();
}

void CardHolder::turnToFront(int card, End end)
{
    const bool wasFront = m_side == Side::Front;
    begin(Side::Front, card, std::move(end));
    if (!wasFront)
        return turnBackToFront();
    if (m_isHeld)
        return layFront();
    lay({m_front, m_badge});
    turnFrontToBack([this] { turnBackToFront(); });
}

void CardHolder::turnToBack(End end)
{
    const auto before = m_side;
    begin(Side::Back, Card::NONE, std::move(end));
    if (before == Side::Back || m_look.isTurbo())
        return layBack();
    // The classic theme has no animation. While it is being loaded, the frames of the former theme are still there.
    auto frames = m_look.theme() == TableTheme::CLASSIC ? std::vector<TexturePtr>()
                                                        : m_look.resources.assets.textures(TableArt::CARD_PREFIX);
    if (!frames.empty())
        return playAnimation(std::move(frames), before == Side::Front);
    if (before == Side::Front) // without a front, only the back unfolds
        lay({m_front, m_badge});
    turnFrontToBack([this] {
        lay({badgeBelow(), m_back, badgeAbove(), m_glow});
        finish();
    });
}

void CardHolder::forceTo(int card)
{
    begin(Side::Front, card, {});
    layFront();
}

void CardHolder::begin(Side side, int card, End end)
{
    m_turn.emplace();
    m_side = side;
    m_card = card;
    m_end = std::move(end);
}

void CardHolder::finish()
{
    m_turn.reset();
    if (const auto end = std::exchange(m_end, {}))
        end();
}

// `layers` are shown in the second half of the turn.
void CardHolder::turn(CardImage& away, CardImage& in, std::initializer_list<Node*> layers, End then)
{
    away.setFlipLocation(1);
    in.setFlipLocation(0);
    const auto step = [this, &away, &in, layers = std::vector(layers)](float location) {
        if (location > 0)
            return away.setFlipLocation(location);
        if (!in.isVisible())
            lay(layers);
        in.setFlipLocation(location);
    };
    m_look.resources.stage.motion().tween(*m_turn, {.seconds = flipMilliseconds(m_look) / 1000.}, 1, -1, step, std::move(then));
}

void CardHolder::turnFrontToBack(End then)
{
    constexpr int BackShows = 50; // how many milliseconds the back is visible between two fronts at turbo speed
    if (m_look.isTurbo()) {
        m_back->setFlipLocation(-1);
        lay({badgeBelow(), m_back, badgeAbove()});
        m_look.resources.platform.loop().after(BackShows, *m_turn, std::move(then));
        return;
    }
    turn(*m_front, *m_back, {badgeBelow(), m_back, badgeAbove()}, std::move(then));
}

void CardHolder::turnBackToFront()
{
    if (m_look.isTurbo())
        return layFront();
    lay({m_back, badgeAbove()});
    m_front->setCard(m_card);
    turn(*m_back, *m_front, {m_front, m_badge}, [this] {
        lay({m_front, m_badge, m_glow});
        finish();
    });
}

// Here and in layBack(), the glow lies below the card. After a turn that the player has seen, it lies above the card. Both look
// alike, since the glow is a frame around the card.
void CardHolder::layFront()
{
    m_front->setCard(m_card);
    m_front->setFlipLocation(-1);
    lay({m_glow, m_front, m_badge});
    finish();
}

void CardHolder::layBack()
{
    m_back->setFlipLocation(1);
    lay({m_glow, m_back, badgeAbove()});
    finish();
}

// The frames of the animation show only the back, from the moment when the card stands on its edge. Until then, the front turns
// without them.
void CardHolder::playAnimation(std::vector<TexturePtr> frames, bool isOverFront)
{
    const Size size = frames[0]->size;
    if (m_animation)
        m_animation->remove();
    m_animation = &m_layers->add<FrameAnimation>(std::move(frames), FRAMES_PER_SECOND, FrameAnimation::Play::Once);
    m_animation->setPosition(roundHalfUp((width() - size.width) / 2), roundHalfUp((height() - size.height) / 2));
    m_animation->on(FRAME_SHOWN, *m_turn, [this](const FrameShown& frame) { showFrame(frame.index); });
    m_animation->on(ANIMATION_END, *m_turn, [this] { layBack(); });
    lay({isOverFront ? m_front : nullptr, m_animation, badgeAbove()});
    m_look.resources.stage.motion().tween(
        *m_turn, {.seconds = EDGE_ON / FRAMES_PER_SECOND}, -1, 0, [this](float location) { m_front->setFlipLocation(location); });
}

// The back that will stay fades in below the last frames, since the animation may fade out there.
void CardHolder::showFrame(int frame)
{
    constexpr int First = 18;
    constexpr float Step = 0.2f;
    if (frame == EDGE_ON)
        m_front->setVisible(false);
    if (frame < First)
        return;
    if (!m_back->isVisible()) {
        m_back->setFlipLocation(1);
        lay({m_back, m_animation, badgeAbove()});
    }
    m_back->setAlpha(std::min(1.f, Step * float(frame - First + 1)));
}

void CardHolder::lay(std::span<Node* const> layers)
{
    for (const auto& node : m_layers->children())
        node->setVisible(false);
    for (auto* node : layers)
        if (node) {
            node->toFront();
            node->setVisible(true);
        }
    m_back->setAlpha(1);
    if (m_animation && !m_animation->isVisible())
        std::exchange(m_animation, nullptr)->remove();
    if (m_sparks)
        sparkle();
}

void CardHolder::sparkle()
{
    // While the front turns away, it still shows the former card.
    const bool shines = m_front->isVisible() && m_front->card() == m_card && m_look.isWild(m_card);
    if (shines == m_sparks->isVisible())
        return;
    m_sparks->setVisible(shines);
    if (shines)
        m_sparks->start();
    else
        m_sparks->stop();
}

void CardHolder::setHeld(bool held)
{
    m_isHeld = held;
    m_badge->setAlpha(held ? 1 : 0);
}

void CardHolder::setHeldInFront(bool inFront)
{
    if (std::exchange(m_isHeldInFront, inFront) == inFront)
        return;
    if (inFront) {
        m_badge->toFront();
        m_badge->setVisible(true);
        return;
    }
    for (Node* cover : {static_cast<Node*>(m_back), static_cast<Node*>(m_animation)})
        if (cover && cover->isVisible())
            cover->toFront();
}

void CardHolder::setHighlighted(bool highlighted)
{
    m_isHighlighted = highlighted;
    m_glow->setAlpha(highlighted ? 1 : 0);
}

void CardHolder::removeHighlight()
{
    m_glow->setVisible(false);
}
