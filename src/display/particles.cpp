#include "display/particles.h"
#include "display/painter.h"
#include <cmath>

namespace {
constexpr std::size_t POOL = 4096; // particles for which there is room from the start
}

Particles::Particles(const ParticleEffect& effect, TexturePtr texture, unsigned seed)
    : m_effect(effect)
    , m_texture(std::move(texture))
    , m_random(seed)
{
    m_all.reserve(std::min(POOL, std::size_t(effect.rate * effect.life.to) + 1));
    setTouchable(false);
}

void Particles::start()
{
    m_left = m_effect.duration;
    if (m_run)
        return;
    m_run.emplace();
    on(FRAME, *m_run, [this](const FrameEvent& event) { pass(float(event.seconds)); });
}

void Particles::stop()
{
    m_left = 0;
}

void Particles::reset()
{
    m_left = 0;
    m_due = 0;
    m_all.clear();
    m_run.reset();
    redraw();
}

float Particles::choose(const ParticleEffect::Range& range)
{
    return std::uniform_real_distribution<float>(range.from, range.to)(m_random);
}

void Particles::emit(float age)
{
    const auto& e = m_effect;
    const float life = choose(e.life), angle = choose(e.angle), speed = choose(e.speed), size = choose(e.size);
    Particle particle{choose({-e.width / 2, e.width / 2}), choose({-e.height / 2, e.height / 2}), std::cos(angle) * speed,
        std::sin(angle) * speed, 0, choose(e.spin), size, (choose(e.endSize) - size) / life, 0, life};
    if (move(particle, age))
        m_all.push_back(particle);
}

// Returns false at the end of the particle's life.
bool Particles::move(Particle& p, float seconds) const
{
    p.age += seconds;
    p.speedY += m_effect.gravity * seconds;
    p.x += p.speedX * seconds;
    p.y += p.speedY * seconds;
    p.turn += p.spin * seconds;
    return p.age < p.life;
}

void Particles::pass(float seconds)
{
    for (std::size_t i = 0; i < m_all.size();)
        if (move(m_all[i], seconds)) {
            ++i;
        } else {
            m_all[i] = m_all.back();
            m_all.pop_back();
        }

    // New particles come in the first part of this frame, or in all of it. Each has flown since it was due.
    const float coming = float(std::min<double>(seconds, m_left));
    m_left -= coming;
    for (m_due += coming * m_effect.rate; m_due >= 1; --m_due)
        emit((m_due - 1) / m_effect.rate + seconds - coming);
    if (m_all.empty() && m_left <= 0)
        m_run.reset();
    redraw();
}

void Particles::draw(Painter& painter) const
{
    if (!m_texture)
        return;
    for (const auto& p : m_all) {
        const float size = (p.size + p.growth * p.age) / 2;
        const float cosine = std::cos(p.turn) * size, sine = std::sin(p.turn) * size;
        const Point right{cosine * m_texture->size.width, sine * m_texture->size.width};
        const Point down{-sine * m_texture->size.height, cosine * m_texture->size.height};
        const Point middle{p.x, p.y};
        painter.stretched(*m_texture,
            {middle - right - down, middle + right - down, middle - right + down, middle + right + down},
            {m_effect.colour, m_effect.alpha + (m_effect.endAlpha - m_effect.alpha) * p.age / p.life,
                m_effect.glow ? Blend::Add : Blend::Normal});
    }
}
