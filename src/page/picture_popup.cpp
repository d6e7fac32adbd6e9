#include "page/picture_popup.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "page/art_names.h"
#include "page/text_keys.h"

PicturePopup::PicturePopup(
    Resources& resources, TexturePtr picture, std::function<void(const std::string& comment)> share, std::function<void()> cancel)
    : Question(resources, {.title = resources.texts.get(SharingMessage::TITLE)},
        {{.text = resources.texts.get(SharingMessage::CONFIRM_BUTTON),
             .act = [this, share = std::move(share)] { share(m_comment->text()); }},
            {.text = resources.texts.get(GeneralUIMessage::BUTTON_CANCEL), .act = std::move(cancel), .isBack = true}},
        {.window = {520, 550}})
    , m_picture(std::move(picture))
{
}

void PicturePopup::build()
{
    Question::build();
    if (m_resources.skin.isOn("PopupBackgroundGradient", false))
        background().darken();
    constexpr float Side = 40, Top = 55, Gap = 15, CommentHeight = 40, Border = 5, Padding = 3;
    const float width = size().width - 2 * Side;
    auto& image = contents().add<Image>(m_picture);
    image.setSmooth();
    image.setScale(width / image.width());
    image.setPosition(Side, Top);

    m_comment = &contents().add<TextInput>(m_resources.fonts, plainText(12, 0xFFFFFF, Align::Left), TextInputKind::Lines);
    m_comment->setBackground(panel(m_resources, Art::POPUP_COMMENT_INPUT_BG, Border));
    m_comment->setPadding({Padding, Padding, Padding, Padding});
    m_comment->setSize(width, CommentHeight);
    m_comment->setPosition(Side, Top + image.height() + Gap);
}
