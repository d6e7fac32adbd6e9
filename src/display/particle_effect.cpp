#include "core/log.h"
#include "display/particles.h"
#include <cmath>
#include <cstdlib>
#include <pugixml.hpp>

namespace {
constexpr float MOST = 20000; // particles at a time
constexpr float LARGEST_NUMBER = 1e5f; // in a file; no effect needs more

// Reads one number, or two that are the ends of a range.
bool read(const pugi::xml_node& node, const char* name, ParticleEffect::Range& range, float unit = 1)
{
    const char* text = node.attribute(name).value();
    if (!*text)
        return true;
    char* end = nullptr;
    range.from = range.to = std::strtof(text, &end) * unit;
    if (end != text && *end)
        range.to = std::strtof(end, &end) * unit;
    return end != text && !*end && std::abs(range.from) < LARGEST_NUMBER && range.from <= range.to && range.to < LARGEST_NUMBER;
}
}

std::optional<ParticleEffect> readParticleEffect(const pugi::xml_node& document, std::string_view file)
{
    const Logger log("display", "particles");
    const auto node = document.child("particles");
    if (!node) {
        log.error("{file} is no particle effect", {{"file", file}});
        return std::nullopt;
    }
    constexpr float Degree = 3.14159265f / 180;
    ParticleEffect effect;
    ParticleEffect::Range rate, duration{-1, -1}, width, height, gravity, alpha{1, 1}, endAlpha;
    const bool fine = read(node, "rate", rate) && read(node, "duration", duration) && read(node, "life", effect.life)
        && read(node, "width", width) && read(node, "height", height) && read(node, "angle", effect.angle, Degree)
        && read(node, "speed", effect.speed) && read(node, "gravity", gravity) && read(node, "size", effect.size)
        && read(node, "endSize", effect.endSize) && read(node, "spin", effect.spin, Degree) && read(node, "alpha", alpha)
        && read(node, "endAlpha", endAlpha);
    if (!fine || effect.life.from <= 0 || rate.from < 0 || rate.from * effect.life.to > MOST) {
        log.error("{file} has numbers that make no particle effect", {{"file", file}});
        return std::nullopt;
    }
    effect.rate = rate.from;
    if (duration.from >= 0)
        effect.duration = duration.from;
    effect.width = width.from;
    effect.height = height.from;
    effect.gravity = gravity.from;
    effect.alpha = alpha.from;
    effect.endAlpha = endAlpha.from;
    effect.colour = Colour(node.attribute("colour").as_uint(0xFFFFFF));
    effect.glow = node.attribute("glow").as_bool();
    return effect;
}
