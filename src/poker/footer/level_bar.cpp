#include "poker/footer/level_bar.h"
#include "core/texts.h"
#include "kit/click_button.h"
#include "kit/measures.h"
#include "kit/page_frame.h"
#include "kit/popup_style.h"
#include "kit/screens.h"
#include "kit/text_formats.h"
#include "poker/show_levels.h"
#include "poker/text_keys.h"
#include "services/analytics/client_actions.h"

void LevelBar::build()
{
    auto& back = add(panel(m_resources, Art::LEVEL_BAR_BG, Insets{3, 0, 3, 0}));
    back.setWidth(PageFrame::COLUMN);
    back.setTouchable(false);
    m_size = {back.width(), back.height()};
    const float margin = (m_size.width - usableWidth(m_resources)) / 2 + PADDING;
    const auto put
        = [this](auto& node, float x) { node.setPosition(roundHalfUp(x), roundHalfUp((m_size.height - node.height()) / 2)); };

    auto& button = add<ClickButton>(m_resources);
    m_cashOut = &button;
    button.setPanel(Art::LEVEL_BAR_BUTTON);
    button.setSkin(Look::Disabled, panel(m_resources, Art::LEVEL_BAR_BUTTON_DISABLED, 5));
    button.setLayout({.left = 2 * PADDING, .right = 2 * PADDING});
    button.setText(boldText(9), m_resources.texts.get(MeterPanelMessage::BUTTON_CASH_OUT));
    button.label()->setEffect(glow(0, 1, 0.5f));
    button.validate();
    button.on(TRIGGERED, lifetime(), [this] { leave(); });
    put(button, m_size.width - margin - button.width());

    m_player = &add<LevelMeter>(m_resources, LevelMeter::Of::Player);
    put(*m_player, margin);
    m_game = &add<LevelMeter>(m_resources, LevelMeter::Of::Game);
    put(*m_game, (m_player->x() + m_player->width() + button.x() - m_game->width()) / 2);
    refresh();
}

void LevelBar::refresh()
{
    showLevels(m_resources, m_gameId, *m_player, *m_game);
}

void LevelBar::leave()
{
    m_resources.actions.log(ClientAction::ClickCashOut);
    m_resources.screens.dispatch(Screens::FULL_SCREEN, false); // only a game fills the whole screen, never the lobby
    m_resources.screens.dispatch(Screens::HOME);
}
