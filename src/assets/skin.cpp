#include "assets/skin.h"
#include "assets/colour_text.h"
#include "core/log.h"
#include <cstdlib>
#include <pugixml.hpp>

Skin::Skin(const AssetStore& store, std::string file, const AppInfo& app, std::function<int()> theme)
    : m_store(store)
    , m_file(std::move(file))
    , m_app(app)
    , m_theme(std::move(theme))
{
}

std::string Skin::word(std::string_view name) const
{
    const auto xml = m_store.xml(m_file);
    const auto value
        = xml ? xml->child("Assets").find_child_by_attribute("Asset", "name", std::string(name).c_str()) : pugi::xml_node();
    if (!value)
        Logger("Skin").warn("Property not found: {name}", {{"name", std::string(name)}});
    if (m_theme)
        if (const auto own = value.attribute((m_app.edition + "_" + std::to_string(m_theme())).c_str()))
            return own.value();
    return value.attribute(m_app.edition.c_str()).value();
}

Colour Skin::colour(std::string_view name) const
{
    return colourFromText(word(name));
}

int Skin::number(std::string_view name) const
{
    return std::atoi(word(name).c_str());
}

int Skin::numberForForm(std::string_view name) const
{
    return number(std::string(name) + byForm(m_app.form, "Phone", "Tablet", "Web"));
}

bool Skin::isOn(std::string_view name, bool usually) const
{
    return usually ? word(name) != "false" : word(name) == "true";
}
