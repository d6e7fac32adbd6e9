#include "poker/table/sparks.h"
#include "assets/asset_store.h"
#include "kit/art_names.h"
#include <pugixml.hpp>

void Sparks::build()
{
    const auto& assets = m_look.resources.assets;
    const auto seed = 1 + unsigned(m_number) * 123'456'789; // similar seeds would begin alike
    const std::string_view pictures[]{Art::GLOW_BALL_PARTICLE, Art::THIN_STAR_PARTICLE};
    for (std::size_t i = 0; i < m_names.size(); ++i)
        if (const auto xml = assets.xml(m_names[i]))
            if (const auto effect = readParticleEffect(*xml, m_names[i]))
                m_effects.push_back(&add<Particles>(*effect, assets.texture(pictures[i]), seed));
}

void Sparks::start()
{
    for (auto* effect : m_effects) {
        effect->reset();
        effect->start();
    }
}

void Sparks::stop()
{
    for (auto* effect : m_effects)
        effect->reset();
}
