#include "popups/theme_choice_popup.h"
#include "core/texts.h"
#include "kit/pictures.h"
#include "kit/screens.h"
#include "kit/text_keys.h"
#include "popups/art_names.h"
#include "popups/text_keys.h"

ThemeChoicePopup::ThemeChoicePopup(Resources& resources, std::int64_t themes)
    : Question(resources,
        NoticeText{.title = resources.texts.get(PopupMessage::LEVELUP_GAME_THEME_FULL_TITLE),
            .text = resources.texts.get(
                PopupMessage::LEVELUP_GAME_THEMES_FULL_TEXT, {{std::string(Placeholder::THEMES), std::to_string(themes)}})},
        Answers{{.text = resources.texts.get(PopupMessage::LEVELUP_GAME_THEME_FULL_PLAY), .isBack = true},
            {.text = resources.texts.get(PopupMessage::LEVELUP_GAME_THEME_FULL_UNLOCK),
                .act = [&screens = resources.screens] { screens.dispatch(Screens::OPTIONS, GameType::VideoPoker); }}})
{
}

void ThemeChoicePopup::build()
{
    Question::build();
    addPicture(picture(m_resources, Art::POPUP_LEVEL_THEMEUNLOCK));
}
