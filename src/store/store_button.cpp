#include "store/store_button.h"
#include "kit/measures.h"
#include "store/store_art.h"

StoreButton::StoreButton(Resources& resources, std::string archive, TextFormat format, std::string text)
    : ClickButton(resources)
    , m_archive(std::move(archive))
    , m_format(std::move(format))
    , m_text(std::move(text))
{
}

void StoreButton::build()
{
    ClickButton::build();
    for (const auto& [look, name] : {std::pair{Look::Up, StoreArt::DEFAULT}, {Look::Down, StoreArt::DOWN},
             {Look::Hover, StoreArt::OVER}, {Look::Disabled, StoreArt::DISABLED}})
        if (auto texture = m_resources.assets.findTexture(StoreArt::inside(m_archive, name)))
            setSkin(look, make<Image>(std::move(texture)));
    m_hasArt = skin(Look::Up);
    if (m_hasArt) {
        setSize(width(), height()); // a longer text shrinks
    } else {
        setPanel(Art::BUTTON_GENERIC_DEFAULT);
        setSkin(Look::Disabled, panel(m_resources, Art::BUTTON_GENERIC_DISABLED, 5)); // its edges, 5 wide, are never stretched
        setMinSize({200, 0});
        m_format.colour = 0xFFFFFF;
    }
    setLayout({.left = PADDING / 2, .right = PADDING / 2});
    setText(std::move(m_format), std::move(m_text));
}

Rectangle StoreButton::skinBox(Look look) const
{
    if (!m_hasArt)
        return ClickButton::skinBox(look);
    const auto size = static_cast<const Image*>(skin(look))->texture()->size;
    return {
        roundHalfUp((m_size.width - size.width) / 2), roundHalfUp((m_size.height - size.height) / 2), size.width, size.height};
}
