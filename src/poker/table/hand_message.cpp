#include "poker/table/hand_message.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "platform/platform.h"
#include "poker/table_art_names.h"
#include "poker/table_events.h"
#include "poker/table_sounds.h"
#include "sound/audio_manager.h"

namespace {
// The colours of the backgrounds, by PillType. The last two are also those of the text.
constexpr std::string_view GLOWS[]{"PillStaticGlow", "PillLoseTextGlow", "PillPushTextGlow"};
}

HandMessage::HandMessage(const TableLook& look, float width)
    : m_look(look)
    , m_width(width)
    , m_stay(look.resources.platform.loop())
{
}

HandMessage::~HandMessage()
{
    silence();
}

void HandMessage::build()
{
    // `Cap` is the width of the pill's round ends, which are not stretched.
    constexpr float Cap = 50, TextInset = 40, TextTop = 10;
    auto& resources = m_look.resources;
    setTouchable(false);
    const auto addBackground = [&](PillType type, std::string_view art) {
        auto& background = add(panel(resources, art, Insets{.left = Cap, .right = Cap}));
        background.setWidth(m_width);
        m_backgrounds[std::size_t(type)] = &background;
    };
    addBackground(PillType::Win, TableArt::BACKGROUND_LARGE_MESSAGE);
    addBackground(PillType::Lose, TableArt::BACKGROUND_LARGE_MESSAGE_LOSE);
    addBackground(PillType::Push, TableArt::BACKGROUND_LARGE_MESSAGE_LOSE);
    m_height = m_backgrounds[0]->height();

    const Size box{m_width - 2 * TextInset, m_height - 2 * TextTop};
    m_text = &add<TextBox>(resources, box, boldText(resources.pick(48.f, 48.f, 38.f)));
    m_text->setPosition(TextInset, TextTop);
    m_upperText = &add<TextBox>(resources, box, boldText(resources.pick(28.f, 28.f, 20.f)));
    m_upperText->setVerticalAlign(VerticalAlign::Bottom);
    m_upperText->setPosition(TextInset, TextTop - box.height); // it stands on the edge of the pill
    m_sparks = &add<Sparks>(m_look, TableArt::WIN_GLOW_BALL_XML, TableArt::WIN_THIN_STAR_XML);
    m_sparks->setPosition(m_width / 2, m_height / 2);

    on(TOUCH, lifetime(), [this](const TouchEvent& event) {
        const auto* touch = event.find(TouchPhase::Ended);
        const Rectangle pill{0, 0, m_width, m_height}; // a tap also counts if the pill goes meanwhile, when ownBounds() is empty
        if (touch && pill.contains(fromStage(touch->position))) // a finger that slides off the pill cancels the tap
            dispatch(DEAL_OR_DRAW);
    });
    setHandCursor(true);
    hide();
    reskin();
    resources.skin.on(RESKIN, lifetime(), [this] {
        reskin();
        if (m_animation && m_look.theme() == TableTheme::CLASSIC) { // the classic theme cannot animate this pill: it goes at once
            silence();
            m_sound.clear();
            m_sparks->stop();
            end();
        }
    });
}

void HandMessage::reskin()
{
    for (std::size_t i = 0; i < m_backgrounds.size(); ++i)
        m_backgrounds[i]->setEffect(glow(m_look.colours.colour(GLOWS[i]), 1, 20));
    if (m_animation)
        m_animation->setTint(m_look.colours.colour("Pill"));
    colourText();
}

void HandMessage::colourText()
{
    const auto colour = [this](std::string_view name) { return m_look.colours.colour(name); };
    const auto write = [](TextBox& box, Colour ink, std::unique_ptr<Effect> effect) {
        box.label().setColour(ink);
        box.label().setEffect(std::move(effect));
    };
    const Colour ink = colour(m_type == PillType::Win ? "PillTextInner" : GLOWS[int(m_type)]);
    write(*m_text, ink, ink == 0xFFFFFF ? glow(0) : nullptr); // only white text needs a black outline
    write(*m_upperText, colour("PillTextUpper"), glow(colour("PillTextUpperOutline"), 1, 6, 12));
}

void HandMessage::setText(std::string text, PillType type, std::string upperText)
{
    hide();
    if (text.empty())
        return;
    if (std::exchange(m_type, type) != type)
        colourText();
    m_text->setText(std::move(text));
    m_upperText->setText(std::move(upperText));
    showText(true);
    if (m_pillSounds == PillSounds::No)
        play(m_sound);
    if (type == PillType::Win && isAnimated()) {
        if (m_pillSounds == PillSounds::Yes)
            play(TableSound::WIN_INTRO);
        return animate(true);
    }
    m_backgrounds[int(type)]->setVisible(true);
    stay();
}

void HandMessage::setMessageSound(std::string name, PillSounds pillSounds)
{
    silence();
    m_sound = std::move(name);
    m_pillSounds = pillSounds;
}

bool HandMessage::isAnimated() const
{
    return !m_look.isTurbo() && m_look.theme() != TableTheme::CLASSIC
        && !m_look.resources.assets.textures(TableArt::PILL_PREFIX).empty();
}

// The pill comes and goes with the same frames, but goes at half the speed.
void HandMessage::animate(bool comes)
{
    auto frames = m_look.resources.assets.textures(TableArt::PILL_PREFIX);
    if (!comes)
        std::reverse(frames.begin(), frames.end());
    const Size size = frames[0]->size;
    const double speed = comes ? 2 * FRAMES_PER_SECOND : FRAMES_PER_SECOND;
    m_animation = &insert(make<FrameAnimation>(std::move(frames), speed, FrameAnimation::Play::Once), 0);
    m_animation->setPosition(roundHalfUp((m_width - size.width) / 2), roundHalfUp((m_height - size.height) / 2));
    m_animation->setTint(m_look.colours.colour("Pill"));
    m_animation->setTouchable(false);
    m_animation->on(ANIMATION_END, lifetime(), [this, comes] {
        if (comes)
            stay();
        else
            end();
    });
    m_sparks->start();
}

void HandMessage::stay()
{
    constexpr int Milliseconds = 3000;
    if (m_pillSounds == PillSounds::Yes)
        play(m_sound);
    m_stay.once(Milliseconds, [this] { leave(); });
    dispatch(COMPLETE);
}

void HandMessage::leave()
{
    if (m_type != PillType::Win || !isAnimated())
        return end();
    hide();
    if (m_pillSounds == PillSounds::Yes)
        play(TableSound::WIN_END);
    animate(false);
}

void HandMessage::end()
{
    hide();
    dispatch(CLOSE);
}

void HandMessage::hide()
{
    m_stay.stop();
    if (m_animation)
        std::exchange(m_animation, nullptr)->remove();
    for (auto* background : m_backgrounds)
        background->setVisible(false);
    showText(false);
}

void HandMessage::showText(bool shown)
{
    m_text->setVisible(shown);
    m_upperText->setVisible(shown);
}

void HandMessage::play(std::string_view sound)
{
    if (!sound.empty())
        m_playing.push_back(m_look.resources.audio.play(sound));
}

void HandMessage::silence()
{
    for (const auto& sound : m_playing)
        if (sound)
            sound->stop();
    m_playing.clear();
}
