#pragma once
#include "display/node.h"
#include "display/texture.h"
#include <limits>
#include <random>
#include <string_view>

namespace pugi {
class xml_node;
}

// Tells how an effect throws its particles about. particle_effect.cpp reads it from a packaged file, which data/README.md
// describes.
struct ParticleEffect {
    struct Range {
        float from = 0, to = 0;
    };
    float rate = 0; // particles a second
    double duration = std::numeric_limits<double>::infinity();
    float width = 0, height = 0, gravity = 0, alpha = 1, endAlpha = 0;
    Range life{1, 1}, angle, speed, size{1, 1}, endSize{1, 1}, spin; // angles in radians
    Colour colour = 0xFFFFFF;
    bool glow = false;
};
// Returns none if the file is broken or asks for more than a phone can show, and logs the reason.
std::optional<ParticleEffect> readParticleEffect(const pugi::xml_node& document, std::string_view file);

// A running effect around its own place. It takes no touches and has no size.
class Particles final : public Node {
public:
    // Effects with the same seed look the same. Neighbours that start together should have different ones.
    Particles(const ParticleEffect& effect, TexturePtr texture, unsigned seed = 1);
    void start(); // for the effect's duration
    void stop(); // no more particles come, and those that fly finish their lives
    void reset(); // stops, and nothing flies any more
    std::size_t count() const { return m_all.size(); }

protected:
    void draw(Painter& painter) const override;

private:
    struct Particle {
        float x, y, speedX, speedY, turn, spin, size, growth, age, life;
    };
    float choose(const ParticleEffect::Range& range);
    void pass(float seconds);
    void emit(float age);
    bool move(Particle& particle, float seconds) const;

    ParticleEffect m_effect;
    TexturePtr m_texture;
    std::vector<Particle> m_all;
    std::minstd_rand m_random;
    double m_left = 0; // seconds until no more come
    float m_due = 0; // particles that must still come; between frames less than 1
    std::optional<Lifetime> m_run;
};
