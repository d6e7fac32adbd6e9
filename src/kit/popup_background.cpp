#include "kit/popup_background.h"
#include "assets/skin.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/pictures.h"
#include "kit/popup.h"

void PopupBackground::build()
{
    const auto stage = m_resources.stage.stageSize();
    const bool mayBeWindow = m_setup.isAlwaysWindow || m_resources.app.form == FormFactor::Web;
    const auto side = [&](float wanted, float whole) { return mayBeWindow && wanted > 0 ? wanted : whole; };
    m_contents.width = side(m_setup.window.width, screenWidth(m_resources));
    m_contents.height = side(m_setup.window.height, stage.height);
    m_isWindow = m_contents.width < stage.width || m_contents.height < stage.height;
    // The art may have only one of the two frames.
    const auto& assets = m_resources.assets;
    m_hasFooter = m_isWindow && m_style.hasFooter && assets.findTexture(Art::FULLSCREEN_POPUP_BORDER_WITH_FOOTER)
        && (m_setup.footer || !assets.findTexture(Art::FULLSCREEN_POPUP_BORDER));
    m_hasStripe = m_style.hasStripes
        && (m_setup.stripe == PopupSetup::Stripe::Always || (m_setup.stripe == PopupSetup::Stripe::Window && m_isWindow));

    m_contents.x = roundHalfUp((stage.width - m_contents.width) / 2);
    m_contents.y = std::max(m_isWindow ? m_style.border : 0, middleTop(m_resources, m_contents.height));
    if (m_hasFooter && m_setup.footer)
        m_contents.height -= m_style.footer - m_style.border; // so that the whole window is no higher for it

    if (m_isWindow)
        add(popupShade(m_resources));
    add<Box>(m_contents.width, m_contents.height, Colour{0}).setPosition(m_contents.x, m_contents.y);
    addMetal();
    if (m_hasStripe)
        addStripe();
    if (m_isWindow)
        addFrame(m_hasFooter ? Art::FULLSCREEN_POPUP_BORDER_WITH_FOOTER : Art::FULLSCREEN_POPUP_BORDER);
}

void PopupBackground::addMetal()
{
    const auto [x, y, width, height] = m_contents;
    auto& metal = add(tiles(m_resources, Art::FULLSCREEN_POPUP_BG));
    m_metal = &metal;
    // Metal that is too wide shows its middle. Metal that is too narrow leaves the sides black, unless the skin repeats it.
    float tile = metal.width();
    if (tile < width && m_resources.skin.isOn("TileBrushedMetalBackgroundHorizontally", false))
        tile = width;
    const float left = roundHalfUp((width - tile) / 2);
    // The metal may be lit from above. Then it is nearly as high as the popup and is stretched downwards, since it would show a
    // seam if it were repeated. Lower metal is repeated.
    const float rows = height / metal.height(), stretch = rows < 1.5f ? std::max(1.f, rows) : 1;
    metal.setPosition(x + left, y);
    metal.setScale(1, stretch);
    metal.setSize(tile, height / stretch);
    if (left < 0)
        metal.setClip(Rectangle{-left, 0, width, height});

    constexpr float Depth = 50, Dark = 0.5f;
    const struct {
        Rectangle place;
        std::array<float, 4> alphas; // top left, top right, bottom left, bottom right
    } shades[] = {{{0, 0, width, Depth}, {Dark, Dark, 0, 0}}, {{0, height - Depth, width, Depth}, {0, 0, Dark, Dark}},
        {{0, 0, Depth, height}, {Dark, 0, Dark, 0}}, {{width - Depth, 0, Depth, height}, {0, Dark, 0, Dark}}};
    for (const auto& [place, alphas] : shades) {
        auto& shade = add<Box>(place.width, place.height, Colour{0});
        shade.setPosition(x + place.x, y + place.y);
        shade.setCornerAlphas(alphas);
    }
}

void PopupBackground::addStripe()
{
    auto& stripe = add(panel(m_resources, Art::FULLSCREEN_POPUP_STRIPE, Insets{2, 2, 0, 0}));
    stripe.setPosition(m_contents.x, m_contents.y);
    stripe.setSize(m_contents.width, m_style.stripe);
}

void PopupBackground::addFrame(std::string_view art)
{
    const float border = m_style.border, bottom = m_hasFooter ? m_style.footer : border;
    const float edge = m_resources.pick(67.f, 80.f, 69.f); // the picture's edge, which is not stretched
    auto& frame = add(panel(m_resources, art, Insets{edge, edge, edge, m_hasFooter ? bottom + PopupStyle::FOOTER_LINE : edge}));
    frame.setTouchable(false);
    frame.setPosition(m_contents.x - border, m_contents.y - border);
    frame.setSize(m_contents.width + 2 * border, m_contents.height + border + bottom);
}

void PopupBackground::darken()
{
    auto& shade = m_metal->add<Box>(m_contents.width, m_contents.height / m_metal->scaleY(), Colour{0});
    shade.setX(m_contents.x - m_metal->x());
    shade.setCornerAlphas({0.75f, 0.75f, 0.5f, 0.5f});
}
