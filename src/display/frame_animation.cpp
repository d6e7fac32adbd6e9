#include "display/frame_animation.h"
#include "display/stage.h"

FrameAnimation::FrameAnimation(std::vector<TexturePtr> frames, double framesPerSecond, Play play)
    : m_play(play)
{
    for (auto& texture : frames)
        m_frames.push_back({std::move(texture), 1 / framesPerSecond});
}

void FrameAnimation::build()
{
    m_image = &add<Image>(m_frames.empty() ? nullptr : m_frames[0].texture);
    on(ADDED_TO_STAGE, lifetime(), [this] { run(); });
    on(REMOVED_FROM_STAGE, lifetime(), [this] {
        m_run.reset();
        show(0);
    });
}

void FrameAnimation::setDuration(std::size_t frame, double seconds)
{
    if (frame < m_frames.size())
        m_frames[frame].seconds = seconds;
}

void FrameAnimation::show(std::size_t frame)
{
    m_frame = frame;
    m_shownFor = 0;
    m_isNew = true;
    if (frame < m_frames.size())
        m_image->setTexture(m_frames[frame].texture);
}

void FrameAnimation::run()
{
    if (!m_playing || !stage() || m_frames.empty())
        return;
    m_run.emplace();
    on(FRAME, *m_run, [this](const FrameEvent& event) { pass(event.seconds); });
}

void FrameAnimation::play()
{
    m_playing = true;
    if (!m_run)
        run();
}

void FrameAnimation::pause()
{
    m_playing = false;
    m_run.reset();
}

void FrameAnimation::stop()
{
    pause();
    show(0);
}

void FrameAnimation::pass(double seconds)
{
    const auto alive = m_run->watch(); // a listener may stop, restart or remove the animation
    double left = m_shownFor + seconds;
    for (;;) {
        if (std::exchange(m_isNew, false))
            dispatch(FRAME_SHOWN, {int(m_frame)});
        if (alive.expired())
            return;
        m_shownFor = left;
        if (left < m_frames[m_frame].seconds)
            return;
        left -= m_frames[m_frame].seconds;
        if (m_frame + 1 == m_frames.size() && m_play == Play::Once) {
            m_run.reset();
            dispatch(ANIMATION_END);
            return;
        }
        show((m_frame + 1) % m_frames.size());
    }
}
