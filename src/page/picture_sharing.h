#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "core/resources.h"
#include "display/texture.h"
#include <optional>

// Takes a picture of the game, shows it to the player, and sends it with his comment. It handles one picture at a time.
class PictureSharing final {
public:
    explicit PictureSharing(Resources& resources)
        : m_resources(resources)
    {
    }
    void start();

private:
    void takePicture();
    void showPreview();
    void send();
    void failed();
    void end(std::string_view why);

    Logger m_log{"ScreenshotUtil"};
    Resources& m_resources;
    std::optional<Lifetime> m_run; // exists from the press of the button until all is done
    std::shared_ptr<const Bitmap> m_picture; // shared, since its preview may be visible for longer
    std::string m_comment;
    bool m_asksPermission = false, m_isSecondTry = false;
};
