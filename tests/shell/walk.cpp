#include "shell/walk.h"
#include "account/form_field.h"
#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "model/levels.h"
#include "testing/network_page.h"
#include <nlohmann/json.hpp>

constexpr int WIDTH = 1024, HEIGHT = 830; // of the window in a page

Walk::Walk(unsigned seed, At at)
    : m_at(at)
    , m_random(seed)
    , m_luck(seed)
{
    start();
}

Walk::~Walk()
{
    stop();
}

void Walk::stop()
{
    if (m_phone)
        m_phone->setFrames(nullptr);
    m_person.reset();
    m_app.reset();
    m_reception.reset();
    m_phone.reset();
}

PoorReception::Fault Walk::nextFault()
{
    if (m_faults == 0 || m_luck() % 2)
        return PoorReception::Fault::None;
    --m_faults;
    return PoorReception::Fault(1 + m_luck() % 4);
}

void Walk::start()
{
    stop();
    HeadlessOptions options{.storage = (m_folder.path / "phone").string()};
    if (m_at == At::Page) {
        options.width = WIDTH;
        options.height = HEIGHT;
        options.arguments = {"--hosted"};
    }
    m_phone = makeHeadlessPlatform(options);
    if (auto* page = m_phone->hostPage())
        openNetwork(*page, "127.0.0.1");
    if (!std::exchange(m_isLast, true)) { // Another player of this phone comes in, or nobody.
        m_userId = -1;
        m_hasChosen = true;
        m_word.changedElsewhere();
    }
    m_phone->device().random.seed(m_random());
    m_reception.emplace(*m_phone, m_server.parts);
    m_reception->next = [this](const auto&) { return nextFault(); };
    m_reception->overhear = [this](const HttpRequest& request) {
        if (!m_word.asked(request))
            return;
        m_story += "(" + request.url.substr(request.url.find("/v1/"), 30) + ") ";
        if (!m_isResting)
            m_faults += int(m_luck() % 4);
    };
    m_app.emplace(*m_reception);
    m_person.emplace(*m_phone, m_app->services().stage);
    m_app->services().screens.on(Screens::LOG_OUT, m_lifetime, [this] { m_hasLoggedOut = true; });
    m_phone->setFrames(&m_frames.emplace(*m_app));
    pass(1000 * any(3)); // the start goes on by itself
}

void Walk::pass(std::int64_t milliseconds)
{
    for (std::int64_t left = milliseconds; left > 0; left -= 50) {
        m_phone->pass(50);
        m_server.clock.time += 50;
        m_server.parts->loop.turn();
        m_word.read(m_app->services());
    }
}

void Walk::tap(Point place)
{
    m_phone->tap(inWindow(m_app->services().stage, place));
}

void Walk::press(std::string_view key)
{
    m_story += "[" + text(key) + "] ";
    const auto bounds = m_person->find(text(key))->bounds(m_app->services().stage);
    tap({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
}

void Walk::back()
{
    m_story += "[Back] ";
    if (sees(LoginMessage::NOLVAR_CREATE_BUTTON))
        m_word.typed({}); // What was never sent goes with the form.
    m_phone->back();
}

std::vector<FormField*> Walk::fields()
{
    return allOf<FormField>(m_app->services().entrance);
}

std::string Walk::describe()
{
    constexpr std::size_t Most = 3000;
    return m_story.substr(m_story.size() - std::min(m_story.size(), Most)) + "\n" + wordsOn(m_app->services().stage);
}

bool Walk::offers(std::string_view label)
{
    const Node* node = m_person->find(label);
    while (node && !dynamic_cast<const Button*>(node))
        node = node->parent();
    return node && static_cast<const Button*>(node)->isEnabled();
}

bool Walk::hasToChoose()
{
    return sees(LoginMessage::LOGIN_GUEST) || sees(LoginMessage::NOLVAR_LOGIN_SUBTITLE);
}

std::set<std::string> Walk::openHands()
{
    std::set<std::string> hands;
    for (const auto& game : m_app->services().link.model.catalogue.games())
        for (const auto& hand : game->incomplete())
            hands.insert(hand.gameInstanceId);
    return hands;
}

std::vector<double> Walk::whatHeKnows()
{
    const auto& model = m_app->services().link.model;
    const auto& player = model.player;
    const auto& choices = player.vpConfig;
    std::vector<double> all{levelOf(player), double(player.vpSkins().size()), double(choices.autoHoldBehavior),
        double(choices.speed), double(choices.paytableType), double(choices.doubleUpEnabled), double(choices.cardFlipAfterLose)};
    for (const auto bet : player.vpBetMultipliers())
        all.push_back(double(bet));
    for (const auto& game : model.catalogue.games()) {
        all.push_back(levelOf(*game->playerContext));
        all.push_back(game->playerContext->isNew);
    }
    return all;
}

std::vector<Button*> Walk::buttonsInReach()
{
    auto& stage = m_app->services().stage;
    auto buttons = buttonsOf(stage);
    std::erase_if(buttons, [&](Button* button) {
        const auto* touched = stage.hit(middleOf(*button));
        return !touched || !button->contains(*touched);
    });
    return buttons;
}

void Walk::touchSomething()
{
    auto& stage = m_app->services().stage;
    if (any(3) == 0) {
        const auto size = stage.stageSize();
        return tap({float(any(int(size.width))), float(any(int(size.height)))});
    }
    const auto buttons = buttonsInReach();
    if (buttons.empty())
        return;
    const auto& button = *buttons[std::size_t(any(int(buttons.size())))];
    m_story += button.label() ? "\"" + button.label()->text() + "\", " : "";
    const auto isFor = [&](std::string_view key) { return button.label() && button.label()->text() == text(key); };
    if (isFor(LoginMessage::NOLVAR_CREATE_BUTTON) || isFor(LoginMessage::NOLVAR_CHANGEPW_BUTTON))
        m_word.typed(fields().empty() ? "" : fields().back()->text());
    tap(middleOf(button));
}

void Walk::loseData()
{
    m_server.loseData();
    m_word.changedElsewhere();
    pass(50); // he knows that he is out
    m_userId = m_guestId = -1;
}

void Walk::step()
{
    m_isResting = false;
    const struct {
        const char* name;
        int weight;
        std::function<void()> happen;
    } all[]{
        {"restart", 1, [&] { start(); }},
        {"cut", 1, [&] { m_reception->cut(); }},
        {"faults", 2, [&] { m_faults = 1 + any(6); }},
        {"away", 1,
            [&] {
                m_phone->setActive(false);
                pass(1000 * any(100));
                m_phone->setActive(true);
            }},
        {"new server", 1, [&] { m_server.restart(); }},
        {"new password", 1, [&] { changePasswordElsewhere(); }},
        {"other window", isIn() && m_userId >= 0, [&] { useOtherWindow(); }},
        {"other player", isIn() && m_at == At::Phone, [&] { leaveOtherWindow(); }},
        {"password form", 3 * (isIn() && m_kind == AuthenticationType::NOLVAR),
            [&] { m_app->services().screens.dispatch(Screens::CHANGE_PASSWORD); }},
        {"maintenance", 1,
            [&] {
                m_server.configure({{"available", any(2) > 0}});
            }},
        {"new version", 1,
            [&] {
                m_server.configure({{"minimumVersion", any(2) ? "1.0.0" : "9.0.0"}});
            }},
        {"lost data", any(10) == 0, [&] { loseData(); }},
        {"log-out", isIn() && m_at == At::Phone, [&] { m_app->services().screens.dispatch(Screens::LOG_OUT); }},
        {"warning", 3 * (isIn() && m_app->services().identity.kind() == AuthenticationType::GUEST),
            [&] {
                m_app->services().screens.dispatch(Screens::GUEST_WARNING);
                pass(50);
                if (any(2) && sees(LoginMessage::GUEST_WARNING_BTN_NV))
                    press(LoginMessage::GUEST_WARNING_BTN_NV);
            }},
        {"gift", 2 * (isIn() && m_userId >= 0), [&] { m_server.giveTo(m_userId, any(UnluckyServer::GIFTS)); }},
        {"lost reply", 1, [&] { m_server.loseReply(any(UnluckyServer::REPLIES)); }},
        {"back", 3, [&] { back(); }},
        {"time", 1, [&] { pass(1000 * any(40)); }},
        {"touch", m_at == At::Page ? 20 : 6, [&] { touchSomething(); }}, // there is more to touch
        {"key", m_at == At::Page ? 5 : 0,
            [&] {
                using namespace KeyCode;
                constexpr int Keys[]{SPACE, ENTER, LEFT, RIGHT, '1', '5'};
                m_phone->key(Keys[any(std::size(Keys))]);
            }},
        {"resize", m_at == At::Page ? 2 : 0,
            [&] {
                constexpr int Widths[]{1, 760, WIDTH, 1400}; // the first: the page has all but hidden it
                m_phone->resize(Widths[any(4)], any(4) ? HEIGHT : 1);
            }},
        {"write", fields().empty() ? 0 : 8,
            [&] {
                if (sees(GeneralUIMessage::CONNECTING))
                    return; // it covers the form
                writeSomething();
                pass(350); // Otherwise this may count as the second tap of two.
                for (const auto send :
                    {LoginMessage::NOLVAR_CREATE_BUTTON, LoginMessage::NOLVAR_LOGIN_BUTTON, LoginMessage::NOLVAR_CHANGEPW_BUTTON})
                    if (sees(send)) {
                        const bool isSent = std::ranges::any_of(buttonsInReach(),
                            [&](Button* button) { return button->label() && button->label()->text() == text(send); });
                        if (send != LoginMessage::NOLVAR_LOGIN_BUTTON && isSent)
                            m_word.typed(fields().back()->text());
                        return press(send);
                    }
                touchSomething();
            }},
    };
    int sum = 0;
    for (const auto& one : all)
        sum += one.weight;
    int chosen = any(sum);
    for (const auto& one : all)
        if (chosen >= 0 && (chosen -= one.weight) < 0) {
            m_story += one.name + std::string(", ");
            one.happen();
        }
    if (m_reception->hasLeft)
        start();
    if (auto* page = m_phone->hostPage(); page && page->isAsked)
        page->answerFullScreen(any(2));
    pass(any(3) * 250);
    look();
    m_story += "\n    " + wordsOn(m_app->services().stage) + "\n";
}

void Walk::look()
{
    const auto& services = m_app->services();
    if (hasToChoose()) {
        const bool hasAsked = std::exchange(m_hasChosen, true) || m_hasLoggedOut || isIn();
        if (!hasAsked && m_userId >= 0)
            for (const auto& password : {m_password, m_wanted})
                CHECK_MESSAGE(!m_server.opens(m_email, password), describe());
    }
    if (!isIn())
        return;
    const auto& player = services.link.model.player;
    if (m_userId < 0 || m_hasChosen) {
        m_userId = player.userId;
        m_isLast = true;
    }
    CHECK_MESSAGE(player.userId == m_userId, describe());
    m_kind = services.identity.kind();
    const bool isGuest = m_kind == AuthenticationType::GUEST;
    if (m_server.emailOf(m_guestId).find('@') != std::string::npos)
        m_guestId = -1; // He has signed up, here or elsewhere.
    CHECK_MESSAGE((!isGuest || m_guestId < 0 || m_guestId == m_userId), describe());
    if (isGuest)
        m_guestId = m_userId;
    const auto email = isGuest ? m_app->services().identity.deviceId() : services.identity.email;
    if (email != std::exchange(m_email, email))
        m_wanted.clear();
    m_password = isGuest ? m_email : services.identity.password();
    m_hasLoggedOut = false;
    m_hasChosen = hasToChoose(); // a guest may log in
}

void Walk::rest()
{
    m_story += "| ";
    m_isResting = true;
    m_faults = 0;
    m_server.heal();
    if (m_at == At::Page) {
        m_phone->resize(WIDTH, HEIGHT);
        m_reception->cut(); // the browser ends a link that is dead
    }
    pass(15'000); // and elsewhere it is noticed
    int taps = 0;
    for (int seconds = 0; !isIn(); ++seconds, pass(1000)) {
        REQUIRE_MESSAGE(seconds < 1000, describe());
        if (!m_app->services().connectionFlow.isLoggedOut() && m_app->services().popups.isEmpty())
            continue; // it goes on by itself
        const bool isFree = hasToChoose() || m_hasChosen || m_userId < 0; // he is nobody yet, or has left
        look();
        taps += goOn() && !isFree;
    }
    CHECK_MESSAGE(taps <= 1, describe());
    look();
    if (const auto userId = std::exchange(m_returnsTo, -1); userId >= 0)
        CHECK_MESSAGE(m_userId == userId, describe());
    pass(15'000);
    CHECK_MESSAGE(isIn(), describe());
    CHECK_MESSAGE(!sees(GeneralUIMessage::CONNECTING), describe());
    CHECK_MESSAGE(m_app->services().stage.takesTouches(), describe());
    CHECK_MESSAGE(m_app->services().link.model.player.credits() == m_server.parts->casino.player(m_userId).balance, describe());
    CHECK_MESSAGE(openHands() == m_server.openHands(m_userId), describe());

    if (m_kind == AuthenticationType::NOLVAR && !m_server.opens(m_email, m_password) && !m_server.opens(m_email, m_wanted))
        return; // at his next login he will be asked for what he has changed elsewhere
    const auto known = whatHeKnows();
    m_app->services().connectionFlow.reconnect(); // brings what the server knows
    pass(1000);
    CHECK_MESSAGE(isIn(), describe());
    CHECK_MESSAGE(whatHeKnows() == known, describe());
    for (; !m_app->services().popups.isEmpty(); pass(250)) // he reads what has waited behind a question
        back();
    m_word.settled(m_userId);
}
