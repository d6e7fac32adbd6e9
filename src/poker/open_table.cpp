#include "poker/open_table.h"
#include "core/app_events.h"
#include "core/texts.h"
#include "kit/text_keys.h"
#include "link/transaction_handler.h"
#include "messages/casino/requests.h"
#include "poker/poker_controller.h"
#include "poker/round_popups.h"
#include "poker/table_view.h"
#include "poker/text_keys.h"
#include "services/analytics/client_actions.h"

void OpenTable::build()
{
    auto& round = m_round.emplace(look, m_gameId, paylines);
    m_view = &add<TableView>(look, paylines, round, TableView::Place{m_gameId, m_headerHeight});
    relay();
    // The module's lifetime is for news of a level, which the player reads even after he has left the table.
    addRoundPopups(look.resources, round, m_module.lifetime(), lifetime(), [this] { m_view->setBetWithinBalance(); });
    on(REMOVED_FROM_STAGE, lifetime(), [this] {
        m_question.close();
        m_round.reset();
        look.resources.actions.log(ClientAction::GameUnload, m_gameId);
    });
}

void OpenTable::relay()
{
    // Another theme is being loaded, and may have music of its own.
    m_module.on(AppEvent::LOADING_START, lifetime(), [this] { m_view->stopMusic(); });
    for (const auto event : {AppEvent::VIBRATE, AppEvent::COMPLETE_CREDITS_ROLLUP})
        m_round->on(event, lifetime(), [this, event] { m_module.dispatch(event); });
    m_round->on(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, lifetime(),
        [this](const std::string& sound) { m_module.dispatch(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, sound); });
    m_round->on(Round::COLLECTED, lifetime(), [this](const Round::Collected& collected) {
        if (collected.won > 0)
            m_module.dispatch(AppEvent::TWEEN_COINS, &m_view->winMeter());
    });
}

// The player may have chosen an old way of holding that no longer exists. The way that comes nearest to the old one takes its
// place. The player can then choose another one in the options, or answer that he wants none.
void OpenTable::checkAutoHold()
{
    auto& behaviour = look.choices().autoHoldBehavior;
    using enum VPAutoHoldBehavior;
    if (behaviour == None || behaviour == OptimalStrategy || behaviour == AggressiveStrategy)
        return;
    behaviour = AggressiveStrategy;
    const auto& texts = look.resources.texts;
    const auto choose = lifetime().bind([this] {
        look.resources.server.send(UpdateConfigurationRequest{.autoHoldBehavior = AggressiveStrategy});
        m_module.openOptions(TableOptions::Tab::AutoHold);
    });
    const auto refuse = lifetime().bind([this, &behaviour] {
        behaviour = None;
        look.resources.server.send(UpdateConfigurationRequest{.autoHoldBehavior = None});
    });
    m_question = look.resources.popups.open(make<Question>(look.resources,
        NoticeText{texts.get(GameOptionMessage::AUTOHOLD_AUTOSWAP_TITLE), texts.get(GameOptionMessage::AUTOHOLD_AUTOSWAP_TEXT)},
        Answers{{.text = texts.get(GeneralUIMessage::BUTTON_YES), .act = choose},
            {.text = texts.get(GeneralUIMessage::BUTTON_NO), .act = refuse, .isBack = true}}));
}

void OpenTable::togglePaytable()
{
    m_view->togglePaytable();
}
