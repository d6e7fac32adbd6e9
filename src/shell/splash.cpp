#include "shell/splash.h"
#include "assets/asset.h"
#include "core/log.h"
#include "display/images.h"
#include "display/label.h"
#include "display/sheet.h"
#include "display/stage.h"
#include "kit/fade.h"
#include "kit/text_formats.h"
#include "platform/platform.h"
#include <numbers>

namespace {
// Reads a picture at once, since nothing else can be shown yet. If it is missing, its place stays black.
TexturePtr load(Files& files, int scale, std::string_view name)
{
    const auto file = files.read(Place::Package, "assets/preloader/x" + std::to_string(scale) + "/" + std::string(name) + ".png");
    if (!file && scale > 1) // the large pictures may not be installed
        return load(files, scale - 1, name);
    auto bitmap = file ? decodePicture(*file) : std::nullopt;
    return bitmap ? makeTexture(std::move(*bitmap), float(scale)) : nullptr;
}
}

void Splash::build()
{
    constexpr double TurnsPerSecond = 1;
    constexpr float RingPart = 0.15f; // of the stage's height
    constexpr float SmallPicture = 768; // pixels: the height of the smaller of two pictures
    auto& stage = m_resources.stage;
    auto& files = m_resources.platform.files();
    const auto window = m_resources.platform.window().size();
    const int scale = window.height > SmallPicture ? 2 : 1;
    const float height = stage.stageSize().height, side = height * RingPart;

    auto& back = add<Box>(1.f, height, 0u);
    auto& picture = add<Image>(load(files, scale, "preloader"));
    if (picture.texture())
        picture.setScale(height / picture.texture()->size.height);
    auto& corner = add<Node>();
    corner.setY(height - side);
    const auto place = [&stage, &back, &picture, &corner, side] { // called again when a page becomes wider
        const float width = stage.stageSize().width;
        back.setWidth(width);
        picture.setX(roundHalfUp((width - picture.width()) / 2));
        corner.setX(width - side);
    };
    stage.on(RESIZE, lifetime(), place);
    place();
    Logger("CasinoPlatform", "Factory").info("Splash screen shown, dims = {w}x{h}", {{"w", window.width}, {"h", window.height}});

    const auto ring = load(files, scale, "preloader_spinner"), icon = load(files, scale, "preloader_spinner_icon");
    if (!ring || !icon)
        return;
    const auto centre = [&](const TexturePtr& texture) -> Image& {
        auto& image = corner.add<Image>(texture);
        image.setPivot({texture->size.width / 2, texture->size.height / 2});
        image.setScale(side / ring->size.height);
        image.setPosition(side / 2, side / 2);
        return image;
    };
    auto& turning = centre(ring);
    centre(icon);
    turning.on(FRAME, turning.lifetime(), [&turning](const FrameEvent& frame) {
        constexpr double Turn = 2 * std::numbers::pi;
        turning.setRotation(float(std::fmod(turning.rotation() + frame.seconds * TurnsPerSecond * Turn, Turn)));
    });
}

void Splash::explain(std::string text)
{
    const auto size = m_resources.stage.stageSize();
    auto& label = add<Label>(m_resources.fonts, plainText(24), std::move(text));
    label.setWidth(size.width);
    label.setY(0.51f * size.height); // the text stands between the name and the table in the picture
    fadeIn(label);
}
