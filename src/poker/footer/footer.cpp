#include "poker/footer/footer.h"
#include "core/console.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/copied_answer.h"
#include "kit/keys.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "kit/screens.h"
#include "model/model.h"
#include "poker/footer/footer_style.h"
#include "poker/footer/options_button.h"
#include "poker/footer/speed_button.h"
#include "poker/table_art_names.h"
#include "poker/table_events.h"
#include "poker/table_sounds.h"
#include "poker/text_keys.h"
#include <cmath>
#include <fmt/format.h>

void Footer::build()
{
    auto& resources = m_look.resources;
    const float width = usableWidth(resources);
    auto& back = add(panel(resources, TableArt::METER_BACKGROUND, Insets{3, 0, 3, 0}));
    back.setWidth(screenWidth(resources));
    back.setTouchable(false);
    auto& usable = add<Node>();
    usable.setX(roundHalfUp((back.width() - width) / 2));

    auto& speed = usable.add<SpeedButton>(m_look);
    const Size speedSize{speed.width(), speed.height()};
    const float dealWidth = resources.pick(speedSize.width, speedSize.width, 0.f); // 0: as wide as its picture
    m_deal = &usable.add<DealCollectButton>(m_look, dealWidth);
    m_deal->setX(roundHalfUp(width - m_deal->width() - PADDING));
    const auto reskin = [this, &back] { // in each theme, the background may reach higher above the buttons
        back.setHeight(back.texture()->size.height);
        back.setY(std::ceil(m_deal->height() + PADDING - back.height()));
    };
    resources.skin.on(RESKIN, lifetime(), reskin);
    reskin();
    m_height = back.y() + back.height();

    float left = PADDING;
    if (resources.app.form == FormFactor::Web) {
        auto& options = usable.add<OptionsButton>(m_look, Size{90, m_deal->height()});
        options.setX(left);
        left += options.width() + PADDING / 2;
    }
    speed.setX(left);
    usable.add(footerCaption(m_look, speedSize, MeterPanelMessage::LABEL_SPEED)).setX(left);
    castShadow(m_look, speed);
    addMeters(usable, left + speedSize.width, speedSize.height);

    if (resources.app.form == FormFactor::Web) {
        m_levels = &usable.add<LevelBar>(resources, m_gameId);
        m_levels->setPosition((width - m_levels->width()) / 2, m_height);
        m_height += m_levels->height();
    }

    m_deal->on(TRIGGERED, lifetime(), [this] { dispatch(DEAL_OR_DRAW); });
    m_win->doubleUp().on(TRIGGERED, lifetime(), [this] { dispatch(DOUBLE_UP); });
    betChoice().on(BetChoice::CHANGED, lifetime(), [this] { dispatch(BET_CHANGE); });
    resources.keys.on(*this, [this](const KeyEvent& event) { press(event); });
    addCommands();
    refresh();
}

// The meters stand in the middle between the buttons at both ends.
void Footer::addMeters(Node& usable, float left, float height)
{
    auto& resources = m_look.resources;
    const bool hasBalance = resources.app.form == FormFactor::Web;
    const float winWidth = resources.pick(234.f, 260.f, 172.f), betWidth = resources.pick(234.f, 260.f, 119.f),
                space = resources.pick(20.f, 20.f, 5.f), balanceAndSpace = hasBalance ? betWidth + space : 0;
    m_bet = &usable.add<BetStepper>(m_look, betWidth);
    m_bet->setX(left + std::trunc((m_deal->x() - left - betWidth - winWidth - space - balanceAndSpace) / 2));
    const auto addCaption = [&](const Node& meter, std::string_view text) {
        usable.add(footerCaption(m_look, {betWidth, height}, text)).setX(meter.x());
    };
    addCaption(*m_bet, MeterPanelMessage::LABEL_BET);
    m_win = &usable.add<WinMeter>(m_look, winWidth);
    m_win->setX(roundHalfUp(m_bet->x() + betWidth + space));
    if (!hasBalance)
        return;
    m_balance = &usable.add<BalanceMeter>(m_look, betWidth);
    m_balance->setX(roundHalfUp(m_win->x() + winWidth + space));
    addCaption(*m_balance, MeterPanelMessage::LABEL_BALANCE);
}

void Footer::press(const KeyEvent& key)
{
    if (key.code == Keys::PRESS && m_deal->isEnabled() && stage()->takesKey(*m_deal, key.code))
        dispatch(DEAL_OR_DRAW);
    else if (key.isEnter() && m_round.canDoubleUp() && stage()->takesKey(m_win->doubleUp(), key.code))
        dispatch(DOUBLE_UP);
    else if (key.code == KeyCode::LEFT || key.code == KeyCode::RIGHT)
        m_bet->press(key.code == KeyCode::LEFT ? -1 : 1);
}

void Footer::finishRoll()
{
    m_win->finish();
    if (m_balance)
        m_balance->finishCount();
}

std::string Footer::panelText() const
{
    const auto stake = m_round.stake();
    const auto text = "[win]" + moneyText(m_round.win(), "") + "[bet]" + moneyText(stake > 0 ? stake : betChoice().bet(), "");
    if (!m_levels)
        return text;
    const auto& model = m_look.resources.model;
    const auto* game = model.catalogue.byId(m_gameId);
    return fmt::format("[credits]{}{}[userLevel]{}[gameLevel]{}", moneyText(model.player.credits(), ""), text,
        model.player.playerLevel(), game && game->playerContext ? game->playerContext->gameLevel : 0);
}

void Footer::addCommands()
{
    auto& resources = m_look.resources;
    auto& console = resources.console;
    console.add("getPanelText", "Returns the various meters text; use optional parameter q to copy result to clipboard",
        lifetime(), [this](const std::optional<std::string>& parameter) {
            return copiedAnswer(m_look.resources, "Panel text: " + panelText(), parameter);
        });
    console.add("lobby", "Returns the user to the lobby", lifetime(), [this] {
        if (!m_round.canChangeBet()) // a win that is not yet collected counts as mid-game, though the player could leave
            return std::string("Cannot open lobby while mid-game.");
        m_look.resources.screens.dispatch(Screens::HOME);
        return std::string("Dispatched event to open lobby.");
    });
    console.add("maxBet", "Sets the bet to the current max.", lifetime(), [this] {
        betChoice().set(std::numeric_limits<std::int64_t>::max());
        return "Bet is now set to: " + moneyText(betChoice().bet());
    });
    console.add("clickDealButton", "Clicks the deal button", lifetime(), [this] {
        if (!m_deal->isEnabled())
            return std::string("Deal button is currently disabled.");
        dispatch(DEAL_OR_DRAW);
        return std::string("Dispatched deal click event.");
    });
    console.add("clickDoubleUp", "Clicks the double up button", lifetime(), [this] {
        if (!m_round.canDoubleUp())
            return std::string("Double up button is not currently visible.");
        dispatch(DOUBLE_UP);
        return std::string("Dispatched double up click event.");
    });
}

void Footer::refresh()
{
    using Step = Round::Step;
    const struct {
        std::string_view text, sound;
    } looksByStep[]{{MeterPanelMessage::BUTTON_DEAL, TableSound::DEAL}, {MeterPanelMessage::BUTTON_DRAW, TableSound::DRAW},
        {MeterPanelMessage::BUTTON_COLLECT, AppSound::CLICK}, {MeterPanelMessage::BUTTON_REVEAL, AppSound::CLICK}};
    const auto step = m_round.step();
    // While a win is collected without a press, the button stays as it was.
    const auto shown = step == Step::Collect && m_round.collectsItself() ? Step::Draw : step;
    m_deal->show(m_look.resources.texts.get(looksByStep[int(shown)].text), shown == Step::Collect ? m_round.win() : 0);
    m_deal->setSound(looksByStep[int(step)].sound);
    m_deal->setEnabled(m_round.canPress());
    m_bet->setEnabled(m_round.canChangeBet());
    m_bet->setStake(m_round.stake());
    m_win->setAmount(m_round.win());
    m_win->setDoubleUpOffered(m_round.canDoubleUp());
    if (m_levels)
        m_levels->cashOut().setEnabled(m_round.canLeave());
}

void Footer::showLevels()
{
    if (m_levels)
        m_levels->refresh();
}

void Footer::rollWinDown()
{
    m_win->setAmount(0, WinMeter::Change::Roll);
}
