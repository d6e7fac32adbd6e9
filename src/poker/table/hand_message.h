#pragma once
#include "controls/control.h"
#include "core/loop.h"
#include "display/frame_animation.h"
#include "kit/text_box.h"
#include "poker/table/sparks.h"

class SlicedImage;
class SoundController;

enum class PillType { Win, Lose, Push }; // Push: neither side of a double-up has won
enum class PillSounds { No, Yes }; // Yes: an animated pill also sounds as it comes and goes, and the result in between

inline constexpr EventType<> COMPLETE{"complete"}; // the movement that was asked for has ended

// The pill over the cards that tells a result. It goes by itself after three seconds. The pill of a win comes and goes in an
// animation, except in the classic theme, at turbo speed, and while its frames are missing. It raises COMPLETE when it is
// there, CLOSE when it has gone, and DEAL_OR_DRAW on a tap. COMPLETE may come inside the call. Neither COMPLETE nor CLOSE comes
// after another text has replaced the pill, or if it is taken away.
class HandMessage final : public Node {
public:
    HandMessage(const TableLook& look, float width);
    ~HandMessage() override; // its sounds end with it
    void setText(std::string text, PillType type = PillType::Win, std::string upperText = {}); // empty: no pill
    void setMessageSound(std::string name, PillSounds pillSounds); // the sound of the next text; also stops what still sounds
    void setPillInteractive(bool interactive) { setTouchable(interactive); }

    float width() const override { return m_width; }
    float height() const override { return m_height; }
    // An interactive pill can be tapped as long as its text is visible, also while the pill still comes.
    Rectangle ownBounds() const override { return m_text->isVisible() ? Rectangle{0, 0, m_width, m_height} : Rectangle(); }

private:
    void build() override;
    void reskin();
    void colourText();
    bool isAnimated() const;
    void animate(bool comes);
    void stay();
    void leave();
    void end();
    void hide();
    void showText(bool shown);
    void play(std::string_view sound);
    void silence();

    const TableLook& m_look;
    float m_width, m_height = 0;
    std::array<SlicedImage*, 3> m_backgrounds{}; // by PillType
    TextBox* m_text = nullptr;
    TextBox* m_upperText = nullptr;
    FrameAnimation* m_animation = nullptr; // exists while the pill comes, stands on the last frame, or goes
    Sparks* m_sparks = nullptr;

    PillType m_type = PillType::Win;
    Timer m_stay;
    std::string m_sound; // that of the result
    PillSounds m_pillSounds = PillSounds::No;
    std::vector<std::shared_ptr<SoundController>> m_playing;
};
