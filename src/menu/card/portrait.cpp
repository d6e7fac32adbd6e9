#include "menu/card/portrait.h"
#include "assets/art_files.h"
#include "kit/pictures.h"
#include "menu/art_names.h"

void Portrait::build()
{
    auto& frame = add(picture(m_resources, Art::PLAYERCARD_PIC_BACKGROUND));
    const float side = std::min(frame.width(), frame.height()), inside = m_resources.pick(189.f, 203.f, 162.f);
    frame.setSize(side, side);
    m_size = {side, side};
    auto& window = add<Node>();
    const float inset = roundHalfUp((side - inside) / 2);
    window.setPosition(inset, inset);
    window.setClip(Rectangle{0, 0, inside, inside});
    m_picture = &window.add<Image>(nullptr);
    m_picture->setSmooth();

    show(m_resources.assets.texture(Art::POPUP_FRIENDINVITES_ICON));
    if (m_socialId.empty())
        return;
    const auto file = m_resources.artFiles.portrait(m_socialId);
    const auto showOwn = [this, name = file.name] {
        if (const auto own = m_resources.assets.findTexture(name))
            show(own);
    };
    showOwn();
    m_resources.loader.loadImages({file}, lifetime().bind(showOwn));
}

// It fills the window, whatever its shape.
void Portrait::show(const TexturePtr& texture)
{
    const float inside = m_picture->parent()->clip()->width;
    m_picture->setTexture(texture);
    m_picture->setScale(std::max(inside / texture->size.width, inside / texture->size.height));
    m_picture->setPosition(roundHalfUp((inside - m_picture->width()) / 2), roundHalfUp((inside - m_picture->height()) / 2));
}
