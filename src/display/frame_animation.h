#pragma once
#include "display/images.h"
#include <optional>

struct FrameShown {
    int index;
};
inline constexpr EventType<FrameShown> FRAME_SHOWN{"frameShown"}; // each frame in turn, also when time jumps over it
inline constexpr EventType<> ANIMATION_END{"animationEnd"}; // the last frame has had its time, and stays

// Pictures that follow each other. The animation plays while it is on a stage, and begins anew each time it enters one.
class FrameAnimation final : public Node {
public:
    enum class Play { Once, Endless };
    FrameAnimation(std::vector<TexturePtr> frames, double framesPerSecond, Play play = Play::Endless);
    void setDuration(std::size_t frame, double seconds);
    void setTint(Colour tint) { m_image->setTint(tint); }

    void play(); // goes on from the current frame
    void pause();
    void stop(); // returns to the first frame
    int frame() const { return int(m_frame); }

protected:
    void build() override;

private:
    struct Frame {
        TexturePtr texture;
        double seconds;
    };
    void show(std::size_t frame);
    void run();
    void pass(double seconds);

    std::vector<Frame> m_frames;
    Play m_play;
    Image* m_image = nullptr;
    std::size_t m_frame = 0;
    double m_shownFor = 0; // seconds
    bool m_playing = true;
    bool m_isNew = true; // FRAME_SHOWN has not been raised for the current frame yet
    std::optional<Lifetime> m_run; // exists while time passes for the animation
};
