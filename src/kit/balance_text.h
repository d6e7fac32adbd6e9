#pragma once
#include "display/rolling_number.h"
#include "kit/popup_queue.h"
#include "kit/text_box.h"

// Shows the player's credits. A lower balance appears at once, as does any balance after a login. A higher one is counted up,
// and popups wait until the count ends. While PopupQueue holds news back, a rise waits, since it may belong to that news.
class BalanceText final : public TextBox {
public:
    BalanceText(Resources& resources, Size box, TextFormat format);
    void finishCount() { m_amount.finish(); }
    void setNextSound(std::string sound) { m_nextSound = std::move(sound); } // for the next count only; empty: no sound

private:
    void build() override;
    void jump();
    void follow();
    void show();

    RollingNumber m_amount;
    std::string m_nextSound;
    std::unique_ptr<PopupQueue::Hold> m_hold; // keeps popups back while the balance is counted up
};
