#include "kit/balance_text.h"
#include "core/numbers.h"
#include "display/stage.h"
#include "model/model.h"
#include "sound/audio_manager.h"

BalanceText::BalanceText(Resources& resources, Size box, TextFormat format)
    : TextBox(resources, box, std::move(format))
    , m_amount(resources.stage.motion(), resources.model.player.credits())
{
}

void BalanceText::build()
{
    TextBox::build();
    auto& player = m_resources.model.player;
    player.on(AppEvent::PLAYER_RECONNECT, lifetime(), [this] { jump(); });
    player.on(AppEvent::PLAYER_CHANGE_CREDITS, lifetime(), [this] { follow(); });
    m_resources.popups.on(PopupQueue::NEWS_FREED, lifetime(), [this] { follow(); });
    jump();
}

void BalanceText::jump()
{
    m_amount.jumpTo(m_resources.model.player.credits());
    show();
    m_hold.reset();
}

void BalanceText::follow()
{
    const auto credits = m_resources.model.player.credits();
    if (credits < m_amount.target())
        return jump();
    if (credits == m_amount.target() || m_resources.popups.isNewsHeld())
        return;
    if (!m_hold)
        m_hold = m_resources.popups.hold();
    if (const auto sound = std::exchange(m_nextSound, {}); !sound.empty())
        m_resources.audio.play(sound);
    m_amount.rollTo(credits, {[this] { show(); }, [this] { jump(); }});
}

void BalanceText::show()
{
    const auto amount = m_amount.value();
    setText(amount == -1 ? "" : moneyText(amount)); // -1: the balance is not known before the login
}
