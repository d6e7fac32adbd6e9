#include "kit/backdrops.h"
#include "assets/skin.h"
#include "display/sheet.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/page_frame.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include <cmath>

namespace {
// Makes the ornament for the right side. Without a picture of its own, it is the left one in a mirror.
std::unique_ptr<Image> rightSide(Resources& resources)
{
    if (resources.assets.findTexture(Art::LOADING_SCREEN_SIDE_RIGHT))
        return picture(resources, Art::LOADING_SCREEN_SIDE_RIGHT);
    auto mirrored = picture(resources, Art::LOADING_SCREEN_SIDE);
    mirrored->setPivot({mirrored->width(), 0});
    mirrored->setScale(-1, 1);
    return mirrored;
}

// Fills the stage, also when a page becomes wider.
class LobbyBackground final : public Node {
public:
    explicit LobbyBackground(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    void build() override
    {
        setTouchable(false);
        m_resources.stage.on(RESIZE, lifetime(), [this] { fill(); });
        fill();
    }
    void fill()
    {
        constexpr float TopShade = 100;
        const auto size = m_resources.stage.stageSize();
        if (std::exchange(m_filled, size) == size)
            return;
        removeChildren();
        add(tiles(m_resources, Art::LOBBY_BACKGROUND)).setSize(size.width, size.height);
        add<Image>(radialShade(size, 0.8f));
        if (m_resources.app.form == FormFactor::Web)
            addPageSides(size);
        else
            add<Box>(size.width, TopShade, 0u).setCornerAlphas({1, 1, 0, 0}); // dark above, clear below
    }
    void addPageSides(Size size)
    {
        constexpr float BottomShade = 200, SideShade = 20;
        if (m_resources.skin.isOn("LobbyBackgroundWebShadows", false)) {
            // `alphas` are those of the corners: top left, top right, bottom left, bottom right.
            const auto shade = [this](Rectangle place, std::array<float, 4> alphas) {
                auto& box = add<Box>(place.width, place.height, 0u);
                box.setPosition(place.x, place.y);
                box.setCornerAlphas(alphas);
            };
            shade({0, size.height - BottomShade, size.width, BottomShade}, {0, 0, 1, 1});
            shade({0, 0, SideShade, size.height}, {1, 0, 1, 0});
            shade({size.width - SideShade, 0, SideShade, size.height}, {0, 1, 0, 1});
        }
        // The ornaments leave the column in the middle free.
        auto& left = add(picture(m_resources, Art::LOADING_SCREEN_SIDE));
        auto& right = add(rightSide(m_resources));
        const float room = std::floor((size.width - PageFrame::COLUMN) / 2), top = sideTop(size.height - left.height());
        left.setPosition(std::min(0.f, room - left.width()), top);
        right.setPosition(std::ceil(size.width - std::min(right.width(), room)), top);
    }
    // `free` is the part of the stage's height that the ornaments don't fill.
    float sideTop(float free) const
    {
        const auto align = m_resources.skin.word("LobbyBackgroundAccentAlign");
        if (align == "top")
            return 0;
        if (align != "bottom")
            return roundHalfUp(free / (align == "half" ? 2 : 3)); // "third" is the other word
        // The ornaments stand on the footer if that is as wide as the stage. The padding at its top has no background.
        const PageFrame frame(m_resources);
        return free - (frame.isFullWidth ? frame.gameFooter - frame.topPadding : 0);
    }

    Resources& m_resources;
    Size m_filled;
};
}

TexturePtr radialShade(Size size, float edgeAlpha)
{
    constexpr float Pixel = 8; // so many stage pixels become one pixel of the picture, which is smooth enough for that
    Bitmap bitmap{int(std::ceil(size.width / Pixel)), int(std::ceil(size.height / Pixel)), {}};
    bitmap.rgba.resize(std::size_t(bitmap.width * bitmap.height) * 4);
    const float radius = std::max(size.width, size.height) / 2;
    auto* alpha = bitmap.rgba.data() + 3;
    for (int y = 0; y < bitmap.height; ++y)
        for (int x = 0; x < bitmap.width; ++x, alpha += 4) {
            const float distance // from the middle of this pixel to that of the picture
                = std::hypot((float(x) + 0.5f) * Pixel - size.width / 2, (float(y) + 0.5f) * Pixel - size.height / 2);
            *alpha = std::uint8_t(roundHalfUp(255 * edgeAlpha * std::min(1.f, distance / radius)));
        }
    return makeTexture(std::move(bitmap), 1 / Pixel);
}

std::unique_ptr<Node> lobbyBackground(Resources& resources)
{
    return Node::make<LobbyBackground>(resources);
}

std::unique_ptr<Node> loadingBackground(Resources& resources, Size size)
{
    auto background = Node::make<Node>();
    background->add<Box>(size.width, size.height, Colour{0}); // hides what lies behind, so that it is not drawn
    background->add(tiles(resources, Art::LOADING_SCREEN_BACKGROUND)).setSize(size.width, size.height);
    background->add<Image>(radialShade(size, 0.8f));
    const bool hasRoom = resources.pick(true, true, size.width > PageFrame::COLUMN); // for ornaments beside the texts
    if (hasRoom && resources.skin.isOn("LoadingScreenAccent", true)) {
        // The ornaments keep their width, or else they would reach into the column of the texts.
        auto& left = background->add(tiles(resources, Art::LOADING_SCREEN_SIDE));
        const float tileHeight = left.height();
        left.setHeight(size.height);
        // The right picture ends with a free place for the coin that turns there. Mirrored tiles of the left one fill the room
        // above it.
        auto& right = background->add(rightSide(resources));
        right.setPosition(size.width - right.width(), size.height - right.height());
        if (right.y() > 0) {
            auto& above = background->add(tiles(resources, Art::LOADING_SCREEN_SIDE));
            above.setHeight(tileHeight * std::ceil(right.y() / tileHeight));
            above.setPosition(size.width, right.y() - above.height()); // its right edge, since it is mirrored
            above.setScale(-1, 1);
        }
    }
    return background;
}

void coverStage(Resources& resources, Node& screen)
{
    const auto fill = [&resources, &screen, &cover = screen.add<Node>()] {
        cover.removeChildren();
        cover.add(loadingBackground(resources, resources.stage.stageSize()));
        cover.setX(screen.fromStage({}).x); // the screen may stand in a column in the middle of the stage
    };
    resources.stage.on(RESIZE, screen.lifetime(), fill);
    fill();
}

float loadingColumn(const Resources& resources)
{
    return usableWidth(resources) - 2 * resources.pick(125.f, 150.f, 125.f);
}
