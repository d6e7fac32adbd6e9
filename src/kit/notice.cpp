#include "kit/notice.h"
#include "core/texts.h"
#include "display/filters.h"
#include "kit/measures.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"

Notice::Notice(Resources& resources, NoticeText text, PopupSetup setup)
    : FullscreenPopup(resources,
        [&] {
            constexpr Size Usual{340, 370};
            setup.window = {setup.window.width > 0 ? setup.window.width : Usual.width,
                setup.window.height > 0 ? setup.window.height : Usual.height};
            return setup;
        }())
    , m_texts(std::move(text))
{
}

void Notice::build()
{
    FullscreenPopup::build();
    const auto sizeOr = [](float wanted, float usual) { return wanted > 0 ? wanted : usual; };
    if (!m_texts.title.empty()) {
        auto format = plainText(sizeOr(m_texts.titleSize, style().titleSize), style().titleColour);
        format.bold = style().boldTitle;
        m_title = &addTitle(m_texts.title, format, m_texts.titleWraps ? TextBox::Lines::Wrapped : TextBox::Lines::One);
    }
    if (!m_texts.text.empty()) {
        // The text has as much room below as above, so that it stands in the middle. In a window, that is the middle of the
        // part below the title's stripe.
        const float top = background().isWindow() ? style().stripe + PADDING : style().contentsTop;
        const float lower = background().isWindow() && background().hasStripe() ? roundHalfUp(style().stripe / 2) : 0;
        const Size room{textWidth(), size().height - 2 * top};
        m_text = &contents().add<TextBox>(
            m_resources, room, plainText(sizeOr(m_texts.textSize, style().textSize)), m_texts.text, TextBox::Lines::Wrapped);
        m_text->setPosition(roundHalfUp((size().width - room.width) / 2), top + lower);
    }
}

void Notice::makeRoom(float height)
{
    if (!m_text)
        return;
    m_text->setVerticalAlign(VerticalAlign::Top);
    m_text->setHeight(roomEnd() - m_text->y() - height - 2 * PADDING);
}

void Notice::addPicture(std::unique_ptr<Node> added)
{
    auto& picture = contents().add(std::move(added));
    picture.setEffect(glow(style().highlight, 1, 10));
    makeRoom(picture.height());
    float top = style().contentsTop;
    if (m_text) {
        m_text->validate();
        top = m_text->y() + m_text->label().height();
    }
    picture.setPosition(
        roundHalfUp((size().width - picture.width()) / 2), roundHalfUp(top + (roomEnd() - top - picture.height()) / 2));
    lightUp(picture);
}

std::unique_ptr<Notice> failureNotice(Resources& resources, std::string_view text)
{
    const auto& texts = resources.texts;
    return Node::make<Notice>(resources, NoticeText{texts.get(GeneralUIMessage::TITLE_ERROR), texts.get(text)});
}
