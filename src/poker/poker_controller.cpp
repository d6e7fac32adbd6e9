#include "poker/poker_controller.h"
#include "assets/art_files.h"
#include "core/app_events.h"
#include "link/transaction_handler.h"
#include "model/model.h"
#include "platform/platform.h"
#include "poker/open_table.h"
#include "poker/shortcuts.h"
#include "services/analytics/client_actions.h"

PokerController::PokerController(Resources& resources, ThemeLoader& theme)
    : m_resources(resources)
    , m_theme(theme)
{
}

PokerController::~PokerController() = default;

int PokerController::currentGameId() const
{
    return m_table ? m_table->gameId() : Resources::NOT_IN_GAME;
}

void PokerController::openGame(int gameId, OnOpened done)
{
    m_latestGameId = gameId;
    m_opening.reset(new Opening{.done = std::move(done)});
    m_resources.actions.log(ClientAction::GameLoad, gameId);
    if (!m_theme.isComplete()) // the game's own picture alone needs no loading screen
        dispatch(AppEvent::LOADING_START);
    const auto opened = [this](bool isComplete) {
        if (isComplete)
            askForSetUp();
        else
            fail("Remote assets not loading.");
    };
    m_theme.load(m_opening->lifetime, opened, {m_resources.artFiles.tableIcon(gameId)});
}

void PokerController::askForSetUp()
{
    const auto& app = m_resources.app;
    // The answer also names the player's friends in this game. A page shows them to members of the social network, and they may
    // have changed since the last answer.
    const bool asksAgain = app.form == FormFactor::Web && m_resources.model.player.accountTypeId == AccountTypeId::FACEBOOK;
    if (const auto known = m_setUps.find(m_latestGameId); known != m_setUps.end() && !asksAgain)
        return m_resources.platform.loop().nextFrame(m_opening->lifetime, [this, &setUp = known->second] { makeTable(setUp); });
    m_resources.server.send(VPInitRequest{m_latestGameId}, lifetime(),
        [this, gameId = m_latestGameId, opening = m_opening->lifetime.watch()](const VPInitResponse& setUp) {
            if (setUp.isSuccess) // the answer is of use later, even if the player has not waited for it
                m_setUps[gameId] = setUp;
            if (opening.expired())
                return;
            if (setUp.isSuccess)
                makeTable(setUp);
            else
                fail("VPInit failed: " + setUp.errorString);
        });
}

void PokerController::makeTable(const VPInitResponse& setUp)
{
    const auto bonusBet = setUp.bet;
    TableNeeds needs{{m_resources, m_theme.colours(), m_theme.files(), setUp.wildCards}, Paylines(setUp.paylines, bonusBet)};
    m_opening->table = make<OpenTable>(*this, m_latestGameId, m_headerHeight, std::move(needs));
    m_resources.actions.log(ClientAction::GameLoadComplete, m_latestGameId);
    m_opening->table->round().start(m_opening->lifetime.bind([this] {
        const auto opening = std::exchange(m_opening, nullptr);
        auto& table = add(std::move(opening->table));
        m_table = Opened(table);
        dispatch(AppEvent::LOADING_STOP);
        opening->done({});
        table.checkAutoHold();
    }));
}

void PokerController::fail(std::string error)
{
    const auto opening = std::exchange(m_opening, nullptr);
    dispatch(AppEvent::LOADING_STOP);
    m_resources.actions.log(ClientAction::GameUnload, m_latestGameId);
    opening->done({.error = std::move(error)});
}

// Raises no LOADING_STOP, since who cancels a game ends its loading screen himself.
void PokerController::cancelOpen()
{
    m_opening.reset();
    m_resources.actions.log(ClientAction::GameUnload, m_latestGameId);
}

void PokerController::closeGame(std::function<void(bool)> done)
{
    m_table->round().close(lifetime().bind([this, done = std::move(done)](bool isClosed) {
        if (isClosed) {
            m_options.close();
            m_table.close();
        }
        done(isClosed);
    }));
}

// In a page, the Escape key is easily pressed by mistake, so it does not lead out of a hand.
void PokerController::goBack()
{
    if (m_resources.app.form != FormFactor::Web || !m_table || m_table->round().canChangeBet())
        GameModule::goBack();
}

void PokerController::togglePaytable()
{
    if (m_table)
        m_table->togglePaytable();
}

std::unique_ptr<Control> PokerController::keysPicture()
{
    return m_resources.app.form == FormFactor::Web ? make<Shortcuts>(m_resources, Shortcuts::Shape::Row) : nullptr;
}

void PokerController::openOptions(TableOptions::Tab tab)
{
    constexpr int FirstGame = 1; // its rules are shown before any game has been opened
    m_options.open(std::max(m_latestGameId, FirstGame), m_table ? &*m_table : nullptr, tab);
}
