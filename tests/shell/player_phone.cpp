#include "shell/player_phone.h"
#include "account/form_field.h"
#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "popups/text_keys.h"

PlayerPhone::PlayerPhone(UnluckyServer& server, std::string storage)
    : m_server(server)
    , m_storage(std::move(storage))
{
    restart();
}

void PlayerPhone::close()
{
    if (m_platform)
        m_platform->setFrames(nullptr);
    m_app.reset();
    m_reception.reset();
    m_platform.reset();
}

void PlayerPhone::restart()
{
    close();
    m_platform = makeHeadlessPlatform({.storage = m_storage});
    m_reception.emplace(*m_platform, m_server.parts);
    m_reception->next = [this](const std::string& address) { return next(address); };
    m_app.emplace(*m_reception);
    m_person.emplace(*m_platform, services().stage);
    m_platform->setFrames(&m_frames.emplace(*m_app));
    pass(3);
}

void PlayerPhone::pass(int seconds)
{
    constexpr int Step = 50; // ms
    for (int time = 0; time < 1000 * seconds; time += Step) {
        m_platform->pass(Step);
        m_server.clock.time += Step;
        m_server.parts->loop.turn();
    }
}

PoorReception::Fault PlayerPhone::next(const std::string& address)
{
    if (troubles.empty() || address.find(troubles.front().address) == address.npos)
        return PoorReception::Fault::None;
    const auto [_, fault, lasts] = troubles.front();
    if (!lasts)
        troubles.pop_front();
    return fault;
}

void PlayerPhone::loseLink()
{
    m_reception->cut();
    pass(1);
    if (sees(PopupMessage::DISCONNECT_BUTTON))
        press(PopupMessage::DISCONNECT_BUTTON);
}

bool PlayerPhone::sees(std::string_view key, const std::string& email)
{
    return m_person->find(services().texts.get(key, {{std::string(Placeholder::EMAIL), email}}));
}

void PlayerPhone::press(std::string_view key)
{
    const auto* label = m_person->find(services().texts.get(key));
    CHECK_MESSAGE(label, key);
    if (label)
        m_platform->tap(inWindow(services().stage, middleOf(*label)));
    pass(1);
}

void PlayerPhone::type(int field, const std::string& text)
{
    const auto& input = allOf<FormField>(services().entrance)[std::size_t(field)]->input();
    m_platform->tap(inWindow(services().stage, input.toStage({input.width() - 10, input.height() / 2})));
    m_platform->type(text);
    pass(1);
}

void PlayerPhone::goBack()
{
    m_platform->back();
    pass(1);
}

void PlayerPhone::write(std::initializer_list<std::string> texts)
{
    const auto fields = allOf<FormField>(services().entrance);
    CHECK(fields.size() == texts.size());
    std::ranges::for_each(fields, [text = texts.begin()](FormField* field) mutable { field->setText(*text++); });
    pass(1);
}

void PlayerPhone::comeAsGuest()
{
    press(LoginMessage::LOGIN_GUEST);
    press(GeneralUIMessage::BUTTON_OK);
}

void PlayerPhone::signUp(const std::string& email, const std::string& password)
{
    if (services().entrance.children().empty()) {
        services().screens.dispatch(Screens::GUEST_WARNING);
        pass(1);
        press(LoginMessage::GUEST_WARNING_BTN_NV);
    } else if (sees(LoginMessage::LOGIN_GUEST)) {
        press(LoginMessage::LOGIN_NOLVAR_CREATE);
    }
    write({email, "Ann", "Smith", password, password});
    press(LoginMessage::NOLVAR_CREATE_BUTTON);
}

void PlayerPhone::logIn(const std::string& email, const std::string& password)
{
    press(LoginMessage::LOGIN_NOLVAR);
    write({email, password});
    press(LoginMessage::NOLVAR_LOGIN_BUTTON);
}

void PlayerPhone::logOut()
{
    services().screens.dispatch(Screens::LOG_OUT);
    pass(1);
}

void PlayerPhone::changePassword(const std::string& current, const std::string& wanted)
{
    services().screens.dispatch(Screens::CHANGE_PASSWORD);
    pass(1);
    write({current, wanted, wanted});
    press(LoginMessage::NOLVAR_CHANGEPW_BUTTON);
}
