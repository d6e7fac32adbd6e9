#include "page/picture_sharing.h"
#include "core/png_writer.h"
#include "core/texts.h"
#include "display/sheet.h"
#include "display/stage.h"
#include "kit/page_frame.h"
#include "kit/popup_queue.h"
#include "kit/question.h"
#include "kit/text_keys.h"
#include "page/picture_popup.h"
#include "page/text_keys.h"
#include "platform/platform.h"
#include "services/browser/social_extension.h"

void PictureSharing::start()
{
    if (m_run && !m_asksPermission) // the page may never answer the question for permission, so the player can start again
        return m_log.error("Already processing a screen shot!");
    m_run.emplace();
    m_asksPermission = m_isSecondTry = false;
    constexpr int Milliseconds = 10; // time for the button to show that it was pressed
    m_resources.platform.loop().after(Milliseconds, *m_run, [this] { takePicture(); });
}

void PictureSharing::takePicture()
{
    const PageFrame frame(m_resources);
    const auto [width, height] = m_resources.stage.stageSize();
    const float top = std::ceil(frame.header);
    m_picture = std::make_shared<Bitmap>(
        m_resources.stage.picture({(width - PageFrame::COLUMN) / 2, top, PageFrame::COLUMN, height - top - frame.gameFooter}));
    m_asksPermission = true;
    m_resources.social.checkForPublishPermission(*m_run, [this](bool isGranted) {
        m_asksPermission = false;
        if (isGranted)
            showPreview();
        else
            end("User refused the publish permission");
    });
}

void PictureSharing::showPreview()
{
    const auto picture = m_picture;
    const float scale = float(picture->width) / PageFrame::COLUMN;
    // The function gives the picture once more if the GPU has lost it.
    auto texture = makeTexture(*picture, scale, [picture] { return *picture; });
    const auto share = [this](const std::string& comment) {
        m_comment = comment;
        send();
    };
    m_resources.popups.open(Node::make<PicturePopup>(
        m_resources, std::move(texture), m_run->bind(share), m_run->bind([this] { end("User canceled publish action"); })));
}

void PictureSharing::send()
{
    m_log.info("User published the image");
    const auto file = encodePng(m_picture->width, m_picture->height, m_picture->rgba);
    m_resources.social.uploadImage(m_comment, file, *m_run, [this](bool isSent) {
        if (isSent)
            end("Publish process completed");
        else
            failed();
    });
}

void PictureSharing::failed()
{
    if (m_isSecondTry) {
        end("Publish screenshot final retry failed, process end");
        m_resources.popups.open(failureNotice(m_resources, SharingMessage::FAILURE));
        return;
    }
    m_log.info("Publish screenshot failed, asking for retry");
    m_isSecondTry = true;
    const auto& texts = m_resources.texts;
    const Lifetime& owner = *m_run;
    m_resources.popups.open(Node::make<Question>(m_resources,
        NoticeText{texts.get(GeneralUIMessage::TITLE_ERROR), texts.get(SharingMessage::ASK_AGAIN)},
        Answers{{.text = texts.get(GeneralUIMessage::BUTTON_YES), .act = owner.bind([this] { send(); })},
            {.text = texts.get(GeneralUIMessage::BUTTON_NO),
                .act = owner.bind([this] { end("User gave up publishing"); }),
                .isBack = true}}));
}

void PictureSharing::end(std::string_view why)
{
    m_log.info(why);
    m_run.reset();
    m_picture.reset();
}
