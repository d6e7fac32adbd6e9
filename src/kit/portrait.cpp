#include "kit/portrait.h"
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "kit/pictures.h"

Portrait::Portrait(Resources& resources, float side, std::string_view standIn, std::string account)
    : m_resources(resources)
    , m_standIn(standIn)
    , m_account(std::move(account))
{
    m_size = {side, side};
}

void Portrait::build()
{
    setClip(Rectangle{0, 0, m_size.width, m_size.height});
    show(m_standIn);
    if (m_account.empty())
        return;
    const auto file = m_resources.artFiles.portrait(m_account);
    if (m_resources.assets.findTexture(file.name))
        show(file.name);
    else
        m_resources.loader.loadLater({.images = {file}}, lifetime(), [this, name = file.name] { show(name); });
}

void Portrait::show(std::string_view art)
{
    removeChildren();
    auto& image = add(picture(m_resources, art));
    image.setSmooth();
    image.setScale(std::max(m_size.width / image.width(), m_size.height / image.height()));
    image.setPosition((m_size.width - image.width()) / 2, (m_size.height - image.height()) / 2);
}
