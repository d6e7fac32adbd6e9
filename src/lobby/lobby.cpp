#include "lobby/lobby.h"
#include "core/text.h"
#include "core/texts.h"
#include "kit/popup_queue.h"
#include "kit/text_keys.h"
#include "lobby/text_keys.h"
#include "platform/platform.h"

void Lobby::build()
{
    on(BACK, lifetime(), [this] { askToLeave(); });
    m_resources.audio.play(AppSound::TO_LOBBY);
    if (const auto music = m_resources.audio.play(AppSound::LOBBY_LOOP, SoundStream::Endless))
        on(REMOVED_FROM_STAGE, lifetime(), [music] { music->stop(); });
}

void Lobby::askToLeave()
{
    if (m_question) // it waits behind something else
        return m_question.close();
    const auto& texts = m_resources.texts;
    const auto casino = upperCase(texts.get(CasinoMessage::name(m_resources.app.edition)), BRAND_LETTERS);
    m_question = m_resources.popups.openNext(make<Question>(m_resources,
        NoticeText{texts.get(LobbyMessage::CLOSE_CONFIRM_TITLE),
            texts.get(LobbyMessage::CLOSE_CONFIRM_TEXT, {{std::string(Placeholder::CASINO), casino}})},
        Answers{{.text = texts.get(LobbyMessage::CLOSE_CONFIRM_BTN_YES),
                    .act = [&platform = m_resources.platform] { platform.exit(); }},
            {.text = texts.get(LobbyMessage::CLOSE_CONFIRM_BTN_NO), .isBack = true}}));
}
