#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "core/resources.h"
#include "page/picture_sender.h"
#include <optional>

// Takes a picture of the game, shows it to the player, and sends it with his comment. One at a time.
class PictureSharing final {
public:
    PictureSharing(Resources& resources, PictureSender& sender)
        : m_resources(resources)
        , m_sender(sender)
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
    PictureSender& m_sender;
    std::optional<Lifetime> m_run; // from the press of the button until all is done
    std::shared_ptr<const Bitmap> m_picture; // its preview may be seen longer
    std::string m_comment;
    bool m_isSecondTry = false;
};
