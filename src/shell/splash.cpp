#include "shell/splash.h"
#include "assets/asset.h"
#include "display/images.h"
#include "display/page.h"
#include "display/stage.h"
#include "platform/platform.h"
#include <numbers>

namespace {
// Read here and now, since nothing else can be shown yet. A missing one leaves its place black.
TexturePtr load(Files& files, int scale, std::string_view name)
{
    const auto file = files.read(Place::Package, "assets/preloader/x" + std::to_string(scale) + "/" + std::string(name) + ".png");
    if (!file && scale > 1) // not everybody brings the large ones along
        return load(files, scale - 1, name);
    auto bitmap = file ? decodePicture(*file) : std::nullopt;
    return bitmap ? makeTexture(std::move(*bitmap), float(scale)) : nullptr;
}
}

void Splash::build()
{
    constexpr double TurnsPerSecond = 1;
    constexpr float RingPart = 0.15f; // of the stage's height
    const Size size = m_resources.stage.stageSize();
    auto& files = m_resources.platform.files();
    const int scale = m_resources.platform.window().size().height > 768 ? 2 : 1;

    add<Box>(size.width, size.height, 0u);
    if (const auto texture = load(files, scale, "preloader")) {
        auto& picture = add<Image>(texture);
        picture.setScale(size.height / texture->size.height);
        picture.setX(roundHalfUp((size.width - picture.width()) / 2));
    }
    const auto ring = load(files, scale, "preloader_spinner"), icon = load(files, scale, "preloader_spinner_icon");
    if (!ring || !icon)
        return;
    const float side = size.height * RingPart;
    const auto centre = [&](const TexturePtr& texture) -> Image& {
        auto& image = add<Image>(texture);
        image.setPivot({texture->size.width / 2, texture->size.height / 2});
        image.setScale(side / ring->size.height);
        image.setPosition(size.width - side / 2, size.height - side / 2);
        return image;
    };
    auto& turning = centre(ring);
    centre(icon);
    turning.on(FRAME, turning.lifetime(), [&turning](const FrameEvent& frame) {
        constexpr double Turn = 2 * std::numbers::pi;
        turning.setRotation(float(std::fmod(turning.rotation() + frame.seconds * TurnsPerSecond * Turn, Turn)));
    });
}
