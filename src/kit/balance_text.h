#pragma once
#include "display/rolling_number.h"
#include "kit/popup_queue.h"
#include "kit/text_box.h"

// The player's credits, as they change: a rise is counted up, and no popup comes before its end; a fall shows at once. While news
// is held back, so is a rise, since it may belong to that.
class BalanceText final : public TextBox {
public:
    BalanceText(Resources& resources, Size box, TextFormat format);
    void finishCount() { m_amount.finish(); }
    void setNextSound(std::string sound) { m_nextSound = std::move(sound); } // for one count; empty: none

private:
    void build() override;
    void jump();
    void follow();
    void show();

    RollingNumber m_amount;
    std::string m_nextSound;
    std::unique_ptr<PopupQueue::Hold> m_hold; // while it counts
};
