#include "popups/awards.h"
#include "core/texts.h"
#include "kit/coins.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "popups/art_names.h"
#include "popups/text_keys.h"
#include <cmath>

void Awards::build()
{
    add(picture(m_resources, m_look.frame));
    const auto [width, height] = m_look.size;
    auto& title = add<TextBox>(m_resources, Size{width - 2 * PADDING, m_look.titleHeight}, plainText(m_look.titleSize),
        m_resources.texts.get(PopupMessage::LEVELUP_CONTENTS_TITLE));
    title.setPosition(PADDING, m_look.top);
    title.label().setEffect(dropShadow(2, DOWN_RIGHT, 0, 1));

    const float beside = m_look.gap, above = m_look.gapAbove, top = m_look.top + m_look.titleHeight + above;
    const auto count = float(m_awards.size());
    // The boxes share this room, and each has a gap behind it.
    const Size room{width - beside, height - top};
    const Size size = m_look.isColumn ? Size{room.width - beside, std::trunc(room.height / count - above)}
                                      : Size{std::trunc(room.width / count - beside), room.height - above};
    Point place{beside, top};
    for (const auto& award : m_awards) {
        auto& box = add<Node>();
        box.setPosition(place.x, place.y);
        box.add(panel(m_resources, Art::POPUP_LEVEL_AWARDED_ITEM, 10)).setSize(size.width, size.height);
        award(box, size);
        if (m_look.isColumn)
            place.y += size.height + above;
        else
            place.x += size.width + beside;
    }
}

Size Awards::frameSize(const Resources& resources, std::string_view frame, Size usual)
{
    const auto texture = resources.assets.findTexture(frame);
    return texture ? Size{std::floor(texture->size.width), std::floor(texture->size.height)} : usual;
}

Awards::Award Awards::credits(Resources& resources, std::int64_t amount)
{
    return [&resources, amount](Node& box, Size size) {
        box.add<TextBox>(resources, Size{size.width - PADDING, size.height - PADDING},
               plainText(resources.pick(50.f, 50.f, 38.f)), coinAmount(amount))
            .setPosition(PADDING / 2, PADDING / 2);
    };
}
