#include "poker/options/apply_theme_question.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "poker/text_keys.h"

namespace {
PopupSetup setup(const Resources& resources)
{
    const auto stage = resources.stage.stageSize();
    const Size wanted = resources.pick(Size{470, 490}, Size{610, 645}, Size{340, 370});
    return {.window
        = {std::min(usableWidth(resources) - 4 * PADDING, wanted.width), std::min(stage.height - 4 * PADDING, wanted.height)},
        .isAlwaysWindow = true,
        .stripe = PopupSetup::Stripe::Always};
}
}

ApplyThemeQuestion::ApplyThemeQuestion(Resources& resources, const ThemeChoices::Theme& theme, TexturePtr picture,
    std::function<void()> cancel, std::function<void()> apply)
    : Question(resources,
        {.title = resources.texts.get(GameOptionMessage::SKIN_CONFIRMATION_TITLE),
            .text = resources.texts.get(GameOptionMessage::SKIN_CONFIRMATION_TEXT, theme.nameValue()),
            .titleSize = resources.pick(28.f, 36.f, 18.f),
            .textSize = resources.pick(24.f, 26.f, 14.f)},
        {.first = {.text = resources.texts.get(GeneralUIMessage::BUTTON_CANCEL), .act = std::move(cancel), .isBack = true},
            .second = {.text = resources.texts.get(GeneralUIMessage::BUTTON_YES), .act = std::move(apply)},
            .scale = resources.pick(0.7f, 0.8f, 1.f)},
        setup(resources))
    , m_picture(std::move(picture))
{
    if (TableTheme::isFromServer(theme.id))
        m_notice = resources.texts.get(
            theme.noticeKey.empty() ? GameOptionMessage::SKIN_CONFIRMATION_FOOTER_DEFAULT : std::string_view(theme.noticeKey),
            theme.nameValue());
}

void ApplyThemeQuestion::build()
{
    Question::build();
    auto all = make<Node>();
    auto& picture = all->add<Image>(m_picture);
    if (!m_notice.empty()) {
        auto& notice = all->add<Label>(m_resources.fonts, plainText(m_resources.pick(10.f, 12.f, 8.f)), std::move(m_notice));
        notice.setMaxWidth(textWidth());
        notice.validate();
        const float width = std::max(notice.width(), picture.width());
        picture.setX(roundHalfUp((width - picture.width()) / 2));
        notice.setPosition(roundHalfUp((width - notice.width()) / 2), picture.height() + PADDING);
    }
    addPicture(std::move(all));
}
