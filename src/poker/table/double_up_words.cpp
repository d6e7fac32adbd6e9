#include "poker/table/double_up_words.h"
#include "core/texts.h"
#include "display/filters.h"
#include "display/label.h"
#include "kit/measures.h"
#include "kit/text_formats.h"
#include "poker/table_sounds.h"
#include "poker/text_keys.h"
#include "sound/audio_manager.h"

void DoubleUpWords::build()
{
    constexpr auto TitleColour = "DoubleUpTitle";
    auto& resources = m_look.resources;
    const float titleSize = resources.pick(48, 48, 34);
    auto& title = addLine(HandGenericMessage::DOUBLE_UP_TITLE, titleSize, m_look.colours.colour(TitleColour), 3);
    title.setY(-titleSize - PADDING);
    addLine(HandGenericMessage::DOUBLE_UP_SUBTITLE, resources.pick(28, 28, 22), 0xFFFFFF, 2);

    resources.skin.on(RESKIN, lifetime(), [this, &title] {
        title.setColour(m_look.colours.colour(TitleColour));
        stopMusic(); // the new theme may have music of its own
        playMusic();
    });
}

Label& DoubleUpWords::addLine(std::string_view key, float size, Colour colour, float shadow)
{
    auto& resources = m_look.resources;
    auto& line = add<Label>(resources.fonts, boldText(size, colour), resources.texts.get(key));
    line.setWidth(m_width);
    line.setEffect(dropShadow(shadow, STRAIGHT_DOWN, 0, 0.5f, shadow));
    return line;
}

void DoubleUpWords::setMusic(bool plays)
{
    m_hasMusic = plays;
    if (plays)
        playMusic();
    else
        stopMusic();
}

void DoubleUpWords::playMusic()
{
    if (m_hasMusic && !m_music)
        m_music = m_look.resources.audio.play(TableSound::DOUBLE_UP_MUSIC, SoundStream::ENDLESS);
}

void DoubleUpWords::stopMusic()
{
    if (const auto music = std::exchange(m_music, nullptr))
        music->stop();
}
