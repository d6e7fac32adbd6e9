#include "shell/connecting_splash.h"
#include "core/languages.h"
#include "core/text.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/fade.h"
#include "kit/page_frame.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "shell/splash.h"

void ConnectingSplash::build()
{
    Popup::build();
    constexpr float Middle = 0.53f, Height = 40; // the text stands between the name and the table in the picture
    constexpr double Delay = 0.3; // after so many seconds most players are logged in, and need no text
    add<Splash>(m_resources);
    const auto text = upperCase(m_resources.texts.get(GeneralUIMessage::CONNECTING), m_resources.languages.current());
    auto& words = add<TextBox>(m_resources, Size{PageFrame::COLUMN, Height}, boldText(20), text);
    const auto place = [this, &words] {
        const auto size = m_resources.stage.stageSize();
        setLayoutWidth(size.width);
        words.setPosition(roundHalfUp((size.width - PageFrame::COLUMN) / 2), roundHalfUp(size.height * Middle - Height / 2));
    };
    m_resources.stage.on(RESIZE, lifetime(), place);
    place();
    on(ADDED_TO_STAGE, lifetime(), [&words] { fadeIn(words, Delay); });
}
