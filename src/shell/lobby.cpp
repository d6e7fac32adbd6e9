#include "shell/lobby.h"
#include "core/text.h"
#include "core/text_keys.h"
#include "core/texts.h"
#include "kit/popup_queue.h"
#include "platform/back_keys.h"
#include "platform/platform.h"

void Lobby::build()
{
    m_resources.backKeys.add(lifetime(), [this] { askToLeave(); });
    m_resources.audio.play(AppSound::TO_LOBBY);
    if (const auto music = m_resources.audio.play(AppSound::LOBBY_LOOP, SoundStream::Endless))
        on(REMOVED_FROM_STAGE, lifetime(), [music] { music->stop(); });
}

void Lobby::askToLeave()
{
    auto& popups = m_resources.popups;
    if (!m_isAsked.expired()) { // it waits behind something else
        popups.close(*m_question);
        return;
    }
    const auto& texts = m_resources.texts;
    const auto casino = upperCase(texts.get(CasinoMessage::name(m_resources.app.edition)), texts.language());
    auto& question = popups.openNext(make<Question>(m_resources,
        NoticeText{texts.get(LobbyMessage::CLOSE_CONFIRM_TITLE),
            texts.get(LobbyMessage::CLOSE_CONFIRM_TEXT, {{std::string(Placeholder::CASINO), casino}})},
        Answers{texts.get(LobbyMessage::CLOSE_CONFIRM_BTN_YES), texts.get(LobbyMessage::CLOSE_CONFIRM_BTN_NO), 1}));
    question.on(Question::FIRST, question.lifetime(), [&platform = m_resources.platform] { platform.exit(); });
    question.on(Question::SECOND, question.lifetime(), [&question] { question.dispatch(CLOSE); });
    m_question = &question;
    m_isAsked = question.lifetime().watch();
}
