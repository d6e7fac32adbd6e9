#pragma once
#include "controls/control.h"
#include "core/loop.h"
#include "display/frame_animation.h"
#include "kit/text_box.h"
#include "poker/table/sparks.h"

class SlicedImage;
class SoundController;

enum class PillType { Win, Lose, Push };
enum class Framed { No, Yes }; // a result's sound, by those of a pill that comes and goes

inline constexpr EventType<> COMPLETE{"complete"}; // what was asked for has come to rest

// The pill over the cards that tells a result and leaves by itself three seconds after it has come. A win comes and goes in an
// animation, except in the classic theme, at turbo speed and while its frames are missing. Events: COMPLETE once it is there,
// CLOSE once it has gone, DEAL_OR_DRAW on a tap. Neither comes for a pill that another text replaces or that is taken away; both
// may come inside the call.
class HandMessage final : public Node {
public:
    HandMessage(const TableLook& look, float width);
    ~HandMessage() override; // its sounds end with it
    void setText(std::string text, PillType type = PillType::Win, std::string upperText = {}); // empty: no pill
    void setMessageSound(std::string name, Framed framed); // of the next text; what still sounds is stopped
    void setPillInteractive(bool interactive) { setTouchable(interactive); }

    float width() const override { return m_width; }
    float height() const override { return m_height; }
    // The whole pill can be tapped, also while it still comes.
    Rectangle ownBounds() const override { return m_canBeTapped ? Rectangle{0, 0, m_width, m_height} : Rectangle(); }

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
    FrameAnimation* m_animation = nullptr; // while it comes, stands on its last frame, or goes
    Sparks* m_sparks = nullptr;

    PillType m_type = PillType::Win;
    bool m_canBeTapped = false;
    Timer m_stay;
    std::string m_sound; // a name
    Framed m_framed = Framed::No;
    std::vector<std::shared_ptr<SoundController>> m_playing;
};
