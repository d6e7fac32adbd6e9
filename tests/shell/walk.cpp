#include "shell/walk.h"
#include "account/form_field.h"
#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "popups/text_keys.h"
#include <filesystem>
#include <nlohmann/json.hpp>

namespace {
constexpr std::int64_t APART = 1'000'000; // hundredths, from one player's balance to the next one's
const std::string EMAILS[]{"ann@home.example", "ben@home.example", "cat@home.example"};
const std::string PASSWORDS[]{"a long password", "another password"};

template <class T> void collect(Node& node, std::vector<T*>& all)
{
    if (!node.isVisible())
        return;
    if (auto* found = dynamic_cast<T*>(&node))
        all.push_back(found);
    for (const auto& child : node.children())
        collect(*child, all);
}
}

Walk::Walk(unsigned seed)
    : m_random(seed)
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
    m_elsewhere.reset();
    m_reception.reset();
    m_phone.reset();
}

PoorReception::Fault Walk::nextFault()
{
    if (m_faults == 0 || m_luck() % 2)
        return PoorReception::Fault::None;
    --m_faults;
    return PoorReception::Fault(1 + m_luck() % 3);
}

void Walk::start()
{
    stop();
    const auto& folder = m_world.folder.path;
    m_phone = makeHeadlessPlatform(
        {.storage = (folder / "phone").string(), .arguments = {"--package=" + (folder / "package").string()}});
    m_reception.emplace(*m_phone);
    m_reception->next = [this] { return nextFault(); };
    m_elsewhere.emplace(m_phone->http(), m_phone->loop().clock());
    const auto& web = m_world.server->web();
    m_elsewhere->setServer("http", web.host, std::to_string(web.port), m_world.settings.staticToken);

    m_app.emplace(*m_reception);
    m_person.emplace(*m_phone, m_app->services().stage);
    m_app->services().screens.on(Screens::LOG_OUT, m_lifetime, [this] { m_hasLoggedOut = true; });
    m_phone->setFrames(this);
    const auto hasStarted = [this] { return !m_app->services().entrance.children().empty(); };
    for (int i = 0; i < 1000 && !hasStarted(); ++i) { // pictures are unpacked in real time
        m_phone->waitFor(hasStarted, 10);
        m_phone->pass(20);
    }
    REQUIRE(hasStarted());
    constexpr int Even = 60'000; // however long that took
    pass(Even - m_phone->loop().clock().now() % Even);
}

void Walk::pass(std::int64_t milliseconds)
{
    for (std::int64_t left = milliseconds; left > 0; left -= 50) {
        m_phone->pass(50);
        REQUIRE(m_phone->waitFor([this] { return !m_reception->awaitsAnswer(); }));
        m_world.clock.time += 50;
        if (left % 1000 == 0)
            m_world.server->clockMoved();
    }
}

void Walk::press(std::string_view key)
{
    m_trail += "[" + text(key) + "] ";
    const auto bounds = m_person->find(text(key))->bounds(m_app->services().stage);
    m_phone->tap({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
}

std::vector<FormField*> Walk::fields()
{
    std::vector<FormField*> fields;
    collect(static_cast<Node&>(m_app->services().entrance), fields);
    return fields;
}

// The latest steps, and what stands on the screen.
std::string Walk::describe()
{
    std::vector<Label*> labels;
    collect(static_cast<Node&>(m_app->services().stage), labels);
    std::string all = m_trail.substr(m_trail.size() - std::min<std::size_t>(m_trail.size(), 400)) + "\n";
    for (const auto* label : labels)
        all += label->text() + " / ";
    return all;
}

bool Walk::canTryAgain()
{
    const Node* node = m_person->find(text(PopupMessage::DISCONNECT_BUTTON));
    while (node && !dynamic_cast<const Button*>(node))
        node = node->parent();
    return node && static_cast<const Button*>(node)->isEnabled();
}

bool Walk::hasToChoose()
{
    return sees(LoginMessage::LOGIN_GUEST) || sees(LoginMessage::NOLVAR_LOGIN_SUBTITLE);
}

bool Walk::opensAccount(const std::string& email, const std::string& password)
{
    std::optional<bool> isOpen;
    m_elsewhere->create<LoginReply>(
        LoginRequest{email, password, std::string(LoginType::NOLVAR_USER)}, m_lifetime, [&](const Result<LoginReply>& result) {
            isOpen = result.has_value();
            if (result)
                m_elsewhere->begin(*result);
        });
    REQUIRE(m_phone->waitFor([&] { return isOpen.has_value(); }));
    return *isOpen;
}

void Walk::touchSomething()
{
    auto& stage = m_app->services().stage;
    std::vector<Button*> buttons;
    collect(static_cast<Node&>(stage), buttons);
    std::erase_if(buttons, [&](Button* button) {
        const auto bounds = button->bounds(stage);
        const auto* touched = stage.hit({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
        return !touched || !button->contains(*touched) || !button->isEnabled();
    });
    if (buttons.empty())
        return;
    const auto& button = *buttons[std::size_t(any(int(buttons.size())))];
    m_trail += button.label() ? "\"" + button.label()->text() + "\", " : "";
    const auto bounds = button.bounds(stage);
    m_phone->tap({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
}

void Walk::writeSomething()
{
    const auto all = fields();
    const auto& password = PASSWORDS[any(2)];
    const bool hasEmail = all.size() != 3; // else the password is changed
    for (std::size_t i = 0; i < all.size(); ++i)
        all[i]->setText(i == 0 && hasEmail ? EMAILS[any(3)] : all.size() == 5 && i < 3 ? "Ann" : password);
}

void Walk::changePasswordElsewhere()
{
    if (m_kind != AuthenticationType::NOLVAR || !opensAccount(m_email, m_password))
        return;
    const PasswordChange change{m_elsewhere->session().user.userId, m_password, PASSWORDS[m_password == PASSWORDS[0]]};
    bool isDone = false;
    m_elsewhere->update(change, m_lifetime, [&](const auto&) { isDone = true; });
    REQUIRE(m_phone->waitFor([&] { return isDone; }));
}

void Walk::loseData()
{
    m_world.server.reset();
    for (const auto* end : {"", "-wal", "-shm", "-journal"})
        std::filesystem::remove(m_world.settings.dataFile + end);
    m_world.restartServer();
    m_reception->cut();
    pass(50); // he knows that he is out
    m_userId = -1;
    m_balances.clear();
}

void Walk::step()
{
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
        {"new server", 1, [&] { m_world.restartServer(); }},
        {"new password", 1, [&] { changePasswordElsewhere(); }},
        {"lost data", any(10) == 0, [&] { loseData(); }},
        {"log-out", isIn(), [&] { m_app->services().screens.dispatch(Screens::LOG_OUT); }},
        {"warning", 2 * (isIn() && m_app->services().identity.kind() == AuthenticationType::GUEST),
            [&] { m_app->services().screens.dispatch(Screens::GUEST_WARNING); }},
        {"back", 3, [&] { m_phone->back(); }},
        {"time", 1, [&] { pass(1000 * any(40)); }},
        {"touch", 6, [&] { touchSomething(); }},
        {"write", fields().empty() ? 0 : 8,
            [&] {
                writeSomething();
                pass(50);
                m_faults += any(2) * any(4);
                for (const auto send : {LoginMessage::NOLVAR_CREATE_BUTTON, LoginMessage::NOLVAR_LOGIN_BUTTON})
                    if (sees(send))
                        return press(send);
                touchSomething();
            }},
    };
    int sum = 0;
    for (const auto& one : all)
        sum += one.weight;
    int chosen = any(sum);
    for (const auto& one : all)
        if (chosen >= 0 && (chosen -= one.weight) < 0) {
            m_trail += one.name + std::string(", ");
            one.happen();
        }
    if (m_reception->hasLeft)
        start();
    pass(any(3) * 250);
    look();
}

void Walk::look()
{
    const auto& services = m_app->services();
    if (hasToChoose()) {
        const bool hasAsked = std::exchange(m_hasChosen, true) || m_hasLoggedOut || isIn();
        if (!hasAsked && m_userId >= 0)
            CHECK_MESSAGE(!opensAccount(m_email, m_password), describe());
    }
    if (!isIn())
        return;
    const auto& player = services.link.model.player;
    if (m_userId < 0 || m_hasChosen)
        m_userId = player.userId;
    CHECK_MESSAGE(player.userId == m_userId, describe());
    if (const auto balance = m_balances.find(m_userId); balance != m_balances.end())
        CHECK_MESSAGE(std::abs(player.credits() - balance->second) < APART / 2, describe()); // he may have played
    m_kind = services.identity.kind();
    const bool isGuest = m_kind == AuthenticationType::GUEST;
    m_email = isGuest ? m_app->services().identity.deviceId() : services.identity.email;
    m_password = isGuest ? m_email : services.identity.password();
    m_hasLoggedOut = false;
    m_hasChosen = hasToChoose(); // a guest may log in
}

void Walk::setBalance(std::int64_t balance)
{
    const auto& web = m_world.server->web();
    const auto call = m_phone->http().send({.url = "http://" + web.host + ":" + std::to_string(web.port) + "/practice/player",
                                               .method = "POST",
                                               .body = Json{{"player", m_userId}, {"balance", balance}}.dump()},
        [](const HttpResponse&) {});
    REQUIRE(m_phone->waitFor([&] { return m_app->services().link.model.player.credits() == balance; }));
}

void Walk::rest()
{
    m_trail += "| ";
    m_faults = 0;
    pass(12'000); // a link that is dead is noticed
    const auto& services = m_app->services();
    int taps = 0;
    for (int tries = 0; !isIn(); ++tries) {
        REQUIRE_MESSAGE(tries < 30, describe());
        for (int seconds = 0; seconds < 100 && !isIn() && !services.connectionFlow.isIdle() && !canTryAgain(); ++seconds)
            pass(1000);
        if (isIn())
            break;
        const bool isFree = hasToChoose() || m_hasChosen; // he is nobody yet, or has left
        look();
        taps += goOn() && !isFree;
        pass(1000);
    }
    CHECK_MESSAGE(taps <= 1, describe());
    look();
    if (const auto userId = std::exchange(m_returnsTo, -1); userId >= 0)
        CHECK_MESSAGE(m_userId == userId, describe());
    pass(15'000);
    CHECK_MESSAGE(isIn(), describe());
    CHECK_MESSAGE(!sees(GeneralUIMessage::CONNECTING), describe());
    if (!m_balances.contains(m_userId))
        setBalance(m_balances[m_userId] = APART * m_userId);
}

// Does what the screen offers, from its top; false: it offers nothing.
bool Walk::goOn()
{
    using namespace LoginMessage;
    const auto pressed = [this](std::string_view notice, std::string_view button) {
        const bool isShown = sees(notice);
        if (isShown)
            press(button);
        return isShown;
    };
    const auto& services = m_app->services();
    if (sees(PopupMessage::DISCONNECT_TEXT) && !canTryAgain())
        return false;
    if (pressed(PopupMessage::DISCONNECT_TEXT, PopupMessage::DISCONNECT_BUTTON) || pressed(LOGIN_CLOSE_TEXT, LOGIN_CLOSE_BUTTON))
        return true;
    if (!services.popups.isEmpty()) {
        m_phone->back();
        return false; // that has nothing to do with it
    }
    if (pressed(GUEST_FIRSTTIME_TITLE, GeneralUIMessage::BUTTON_OK) || pressed(GUEST_WARNING_TITLE, GUEST_WARNING_BTN_NO))
        return true;
    const auto password = std::find_if(
        std::begin(PASSWORDS), std::end(PASSWORDS), [this](const auto& one) { return opensAccount(m_email, one); });
    const bool isBranded = m_kind == AuthenticationType::NOLVAR && password != std::end(PASSWORDS);
    if (sees(NOLVAR_LOGIN_SUBTITLE) && isBranded) {
        const auto form = fields();
        form[0]->setText(m_email);
        form[1]->setText(*password);
        pass(50);
        press(NOLVAR_LOGIN_BUTTON);
        return true;
    }
    if (sees(LOGIN_GUEST)) {
        const bool isThere = isBranded || m_kind == AuthenticationType::FACEBOOK || opensAccount(m_email, m_password)
            || services.identity.upgrade();
        m_returnsTo = isThere ? m_userId : -1;
        press(isBranded ? LOGIN_NOLVAR : m_kind == AuthenticationType::FACEBOOK ? LOGIN_FACEBOOK : LOGIN_GUEST);
        return true;
    }
    if (services.entrance.children().empty())
        return false;
    m_phone->back();
    return true;
}
