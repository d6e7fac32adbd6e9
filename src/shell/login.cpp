#include "shell/login.h"
#include "account/account_choice.h"
#include "account/change_password_form.h"
#include "account/connecting_screen.h"
#include "account/guest_notices.h"
#include "account/log_in_form.h"
#include "account/sign_up_form.h"
#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "shell/services.h"

Login::Login(Services& services)
    : m_services(services)
    , m_identity(services.identity)
    , m_network(services.platform.loop(), services.platform.device(), services.platform.files())
    , m_social(m_network, m_identity, services.activation, services.platform.loop())
{
}

void Login::start()
{
    m_identity.recall();
    m_comesFromChoice = true; // there is nothing else to go back to
    const auto kind = m_services.settings.text(Setting::AUTHENTICATION_TYPE);
    if (kind.empty())
        choose();
    else if (kind == AuthenticationType::NOLVAR && m_identity.password().empty())
        openLogIn(); // it could not be kept
    else
        logInAs(kind);
}

void Login::logOut()
{
    m_log.info("Player logged out, clear any cached login info and UID!");
    const bool isGuest = m_services.link.model.player.accountTypeId == AccountTypeId::NOLVAR && m_identity.isGuest();
    m_identity.forget();
    choose();
    if (isGuest)
        warnGuest();
}

void Login::choose()
{
    setConnecting(false);
    m_services.settings.remove(Setting::AUTHENTICATION_TYPE);
    m_services.connectionFlow.logOut();
    m_social.logOut();
    m_comesFromChoice = true;
    auto choice = Node::make<AccountChoice>(m_services.resources,
        m_hasPlayed ? AccountChoice::Reason::LoggedOut : AccountChoice::Reason::First, m_social.isSupported());
    choice->on(AccountChoice::CHOSEN, m_lifetime,
        [this](std::string_view kind) { kind == AuthenticationType::NOLVAR ? openLogIn() : logInAs(kind); });
    choice->on(AccountChoice::SIGN_UP, m_lifetime, [this] { openSignUp(); });
    showOnly(std::move(choice));
}

void Login::logInAs(std::string_view kind)
{
    auto& settings = m_services.settings;
    if (kind != AuthenticationType::GUEST || settings.number(Setting::GUEST_WARNING) != 0)
        return connect(kind);
    m_services.entrance.open(firstGuestNotice(m_services.resources, m_lifetime.bind([this, &settings] {
        settings.set(Setting::GUEST_WARNING, 1);
        connect(AuthenticationType::GUEST);
    })));
}

void Login::openLogIn()
{
    auto form = Node::make<LogInForm>(m_services.resources, Credentials{m_identity.email, m_identity.password()});
    form->on(LogInForm::LOG_IN, m_lifetime, [this](const Credentials& credentials) { logIn(credentials); });
    form->on(LogInForm::FORGOT, m_lifetime,
        [this] { m_services.platform.device().openAddress(m_services.config.current().baseUrl + "login/forgotPassword"); });
    auto* errors = &form->errors();
    showOnly(std::move(form), errors);
    m_failure = LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER;
}

void Login::logIn(const Credentials& credentials)
{
    m_identity.email = credentials.email;
    m_identity.setPassword(credentials.password);
    m_identity.keep();
    connect(AuthenticationType::NOLVAR);
}

void Login::openSignUp()
{
    auto form = Node::make<SignUpForm>(
        m_services.resources, m_comesFromChoice ? SignUpForm::LogInLink::Shown : SignUpForm::LogInLink::Hidden);
    form->on(SignUpForm::SIGN_UP, m_lifetime, [this](const NewPlayer& player) { signUp(player); });
    form->on(SignUpForm::LOG_IN, m_lifetime, [this] { openLogIn(); });
    auto* errors = &form->errors();
    showOnly(std::move(form), errors);
    m_failure = LoginMessage::FAILURE_NOLVAR_CREATE;
}

// This device's guest account, if there is one, becomes the new account, with all that he has won.
void Login::signUp(const NewPlayer& player)
{
    m_identity.email = player.email;
    m_identity.firstName = player.firstName;
    m_identity.lastName = player.lastName;
    m_identity.setPassword(player.password);
    m_identity.isUpgradePending = m_identity.hasGuestAccount();
    if (m_identity.isUpgradePending)
        connect(AuthenticationType::GUEST);
    else
        makeAccount();
}

void Login::makeAccount()
{
    setConnecting(true);
    auto account = m_services.connectionFlow.newAccount();
    account.externalId = account.emailAddress = m_identity.email;
    account.externalPassword = m_identity.password();
    account.firstName = m_identity.firstName;
    account.lastName = m_identity.lastName;
    m_services.rest.create(account, m_lifetime, [this](const Result<>& result) {
        if (!result)
            return failed(AuthenticationType::NOLVAR);
        m_log.info("New account created");
        openLogIn(); // from here on only the login can fail
        logIn({m_identity.email, m_identity.password()});
    });
}

void Login::changePassword()
{
    m_comesFromChoice = false;
    auto form = Node::make<ChangePasswordForm>(m_services.resources);
    form->on(ChangePasswordForm::SUBMIT, m_lifetime, [this](const NewPassword& password) { sendPassword(password); });
    auto* errors = &form->errors();
    showOnly(std::move(form), errors);
}

void Login::sendPassword(const NewPassword& password)
{
    auto& form = *m_screen;
    form.setBusy(true);
    const PasswordChange change{m_services.rest.session().user.userId, password.current, password.wanted};
    m_services.rest.update(change, form.lifetime(), [this, &form, wanted = password.wanted](const Result<>& result) {
        form.setBusy(false);
        if (!result)
            return m_errors->show(m_services.texts.get(LoginMessage::FAILURE_NOLVAR_CHANGEPW));
        m_identity.setPassword(wanted);
        m_identity.keep();
        showOnly(Node::make<PasswordChanged>(m_services.resources));
    });
}

void Login::warnGuest()
{
    auto warning = Node::make<GuestWarning>(m_services.resources);
    warning->on(GuestWarning::SIGN_UP, m_lifetime, [this] {
        m_comesFromChoice = bool(m_screen);
        openSignUp();
    });
    m_warning.close();
    m_warning = m_services.entrance.open(std::move(warning));
}

void Login::showOnly(std::unique_ptr<Popup> screen, ErrorBar* errors)
{
    closeScreens();
    screen->on(CLOSE, m_lifetime, [this] { m_comesFromChoice ? choose() : leave(); });
    m_screen = m_services.entrance.open(std::move(screen));
    m_errors = errors;
    if (m_connecting)
        m_connecting->toFront();
}

void Login::closeScreens()
{
    m_screen.close();
    m_warning.close();
    m_errors = nullptr;
}

void Login::leave()
{
    m_log.info("Closing login screen without changing anything");
    closeScreens();
}

void Login::setConnecting(bool connecting)
{
    if (!connecting)
        return m_connecting.close();
    if (m_connecting)
        return;
    m_connecting = m_services.entrance.open(
        Node::make<ConnectingScreen>(m_services.resources, m_services.texts.get(GeneralUIMessage::CONNECTING)));
    m_connecting->setBusy(true); // the Back key does not end it
}

// A form stays below, for the case that it fails.
void Login::connect(std::string_view kind)
{
    if (!m_errors)
        closeScreens();
    setConnecting(true);
    if (kind != AuthenticationType::NOLVAR && !m_identity.isUpgradePending)
        m_identity.forget();
    m_services.settings.set(Setting::AUTHENTICATION_TYPE, kind);
    const auto go = [this, kind = std::string(kind)] {
        m_services.lateFiles.whenThere(m_lifetime, [this, kind] {
            m_services.connectionFlow.connect(
                kind, m_lifetime, [this, kind](bool success) { success ? connected() : failed(kind); });
        });
    };
    if (kind != AuthenticationType::FACEBOOK)
        return go();
    m_social.logIn(m_services.config.current().socialAppId,
        [this, go](bool success) { success ? go() : failed(AuthenticationType::FACEBOOK); });
}

void Login::connected()
{
    constexpr std::string_view DeveloperPermission = "CanGaffeVideoPoker";
    setConnecting(false);
    const auto& permissions = m_services.rest.session().user.permissions;
    m_services.console.setAllowed(std::find(permissions.begin(), permissions.end(), DeveloperPermission) != permissions.end());
    m_hasPlayed = true;
    m_comesFromChoice = false;
    if (m_identity.isUpgradePending && m_errors)
        m_errors->show(m_services.texts.get(m_failure)); // he plays on as a guest, or tries another address
    else
        closeScreens();
}

void Login::failed(std::string_view kind)
{
    const auto& texts = m_services.texts;
    if (m_errors) {
        setConnecting(false);
        m_comesFromChoice = true; // nobody is logged in now, so there is no other place to go back to
        return m_errors->show(texts.get(m_failure));
    }
    choose();
    if (kind != AuthenticationType::NOLVAR)
        m_services.popups.openNext(Node::make<Notice>(m_services.resources,
            NoticeText{
                .title = texts.get(GeneralUIMessage::TITLE_ERROR), .text = texts.get(LoginMessage::FAILURE_GENERIC_LOGIN)}));
}
