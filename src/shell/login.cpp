#include "shell/login.h"
#include "account/account_choice.h"
#include "account/change_password_form.h"
#include "account/connecting_screen.h"
#include "account/guest_notices.h"
#include "account/log_in_form.h"
#include "account/sign_up_form.h"
#include "account/text_keys.h"
#include "kit/addresses.h"
#include "kit/text_keys.h"
#include "popups/text_keys.h"
#include "shell/connecting_splash.h"
#include "shell/services.h"

Login::Login(Services& services)
    : m_services(services)
    , m_identity(services.identity)
    , m_connectionFlow(services.connectionFlow)
    , m_social(*services.social, m_identity, services.activation, services.platform.loop())
{
    m_connectionFlow.on(ConnectionFlow::ENDED, m_lifetime, [this](ConnectionFlow::Outcome outcome) { ended(outcome); });
    m_connectionFlow.on(ConnectionFlow::LOGIN_CHANGED, m_lifetime, [this](AccountLogin::News news) { tell(news); });
}

void Login::start()
{
    if (m_services.bridge.isAvailable()) { // the page says who plays, and after a lost link it may name somebody else
        m_services.link.model.player.on(AppEvent::PLAYER_CHANGE_ME, m_lifetime, [this] { setConnecting(true); });
        return connect({});
    }
    m_identity.recallLastPlayer();
    if (m_identity.isNew()) { // The app ended before it was known whether he has got his account.
        openSignUp(m_identity.change()->wanted);
        m_awaited.emplace();
        m_screen.isSent = true;
        return connect(AuthenticationType::NOLVAR);
    }
    if (m_social.isLoggedIn())
        m_identity.begin(AuthenticationType::FACEBOOK);
    const auto& kind = m_identity.kind();
    if (kind.empty())
        choose();
    else if (kind == AuthenticationType::NOLVAR && m_identity.password().empty())
        openLogIn(""); // the password could not be kept
    else if (kind == AuthenticationType::GUEST)
        tellGuest([this] { comeBack(); });
    else
        comeBack();
}

void Login::logOut()
{
    m_log.info("Player logged out, clear any cached login info and UID!");
    const bool isGuest = m_identity.kind() == AuthenticationType::GUEST;
    m_identity.forget();
    choose();
    if (isGuest)
        warnGuest();
}

void Login::choose()
{
    setConnecting(false);
    m_identity.letChoose();
    m_connectionFlow.logOut();
    m_social.logOut();
    auto choice = Node::make<AccountChoice>(m_services.resources,
        m_hasPlayed ? AccountChoice::Reason::LoggedOut : AccountChoice::Reason::First, m_social.isSupported());
    choice->on(AccountChoice::CHOSEN, m_lifetime, [this](std::string_view kind) {
        if (kind == AuthenticationType::NOLVAR)
            openLogIn(m_identity.password());
        else if (kind == AuthenticationType::GUEST)
            tellGuest([this] { connect(AuthenticationType::GUEST); });
        else
            connect(kind);
    });
    choice->on(AccountChoice::SIGN_UP, m_lifetime, [this] { openSignUp(); });
    showOnly(std::move(choice), {});
}

// Tells a player what it means to be a guest. He reads this once, and again if the server has forgotten his guest account.
void Login::tellGuest(std::function<void()> done)
{
    auto& settings = m_services.settings;
    if (settings.number(Setting::GUEST_WARNING) != 0)
        return done();
    settings.set(Setting::GUEST_WARNING, 0); // a try, which shows whether anything can be kept
    const bool isKept = m_services.platform.files().keepStorage() && settings.isSaved();
    m_notice.close();
    m_notice = m_services.entrance.open(
        firstGuestNotice(m_services.resources, isKept, m_lifetime.bind([&settings, done = std::move(done)] {
            settings.set(Setting::GUEST_WARNING, 1);
            done();
        })));
}

void Login::connect(std::string_view kind)
{
    if (m_screen.form == Form::None) // a form stays open below, in case the login fails
        closeScreens();
    logInThrough(kind, [this, kind = std::string(kind)] { m_connectionFlow.connect(kind); });
}

// Calls `logIn`. A player who plays through the social network is first logged in there.
void Login::logInThrough(std::string_view kind, std::function<void()> logIn)
{
    setConnecting(true);
    if (kind != AuthenticationType::FACEBOOK)
        return logIn();
    m_social.logIn(m_services.config.current().socialAppId, [this, logIn = std::move(logIn)](bool success) {
        if (success)
            logIn();
        else
            ended(ConnectionFlow::Outcome::Failed);
    });
}

void Login::logIn(const Credentials& credentials)
{
    m_identity.begin(credentials.email, credentials.password);
    connect(AuthenticationType::NOLVAR);
}

void Login::signUp(const NewPlayer& player)
{
    m_awaited.emplace();
    m_screen.isSent = true;
    m_screen.email = player.email;
    setConnecting(true);
    m_connectionFlow.signUp(player);
}

void Login::comeBack()
{
    m_log.info("Auto-connect with authentication type '{type}'", {{"type", m_identity.kind()}});
    closeScreens();
    logInThrough(m_identity.kind(), [this] { m_connectionFlow.reconnect(); });
}

void Login::ended(ConnectionFlow::Outcome outcome)
{
    m_log.info("onConnection, success: {success}, authentication type: '{type}'",
        {{"success", outcome == ConnectionFlow::Outcome::In}, {"type", m_identity.kind()}});
    const bool wasWaiting = bool(m_connecting);
    setConnecting(false);
    if (outcome == ConnectionFlow::Outcome::In)
        cameIn(wasWaiting);
    else
        wasLeftOut(outcome, wasWaiting);
}

void Login::cameIn(bool wasWaiting)
{
    constexpr std::string_view DeveloperPermission = "CanGaffeVideoPoker";
    const auto& permissions = m_services.rest.session().user.permissions;
    const bool isDeveloper = std::find(permissions.begin(), permissions.end(), DeveloperPermission) != permissions.end();
    m_services.consoles.setLevel(isDeveloper ? ConsoleLevel::System : ConsoleLevel::None);
    m_hasPlayed = true;
    m_services.loader.tryAgain();
    if (m_identity.kind() != AuthenticationType::GUEST) {
        if (wasWaiting || m_screen.form == Form::SignUp || m_warning) // a reconnect may have found his sign-up done
            closeScreens();
        return;
    }
    if (m_screen.form == Form::SignUp) // it stays open for another try
        m_screen.isFromChoice = false; // a guest who closes it plays on
    else if (wasWaiting)
        closeScreens();
    tellGuest([] {});
}

// Tells the player why he is not in: in the form that he has sent, in a form for his password, or above the choice of an account.
void Login::wasLeftOut(ConnectionFlow::Outcome outcome, bool wasWaiting)
{
    const bool isRefused = outcome == ConnectionFlow::Outcome::Refused;
    const auto sentForm = wasWaiting ? m_screen.form : Form::None;
    if (sentForm == Form::SignUp) {
        if (m_awaited) // otherwise tell() has said what has become of his sign-up
            showError(LoginMessage::FAILURE_GENERIC_LOGIN);
        m_awaited.reset();
    } else if (sentForm == Form::LogIn) {
        showError(isRefused ? LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER : LoginMessage::FAILURE_GENERIC_LOGIN);
    } else if (m_identity.kind() == AuthenticationType::NOLVAR) { // only a refusal gets here: his password was changed elsewhere
        openLogIn("");
        showError(LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER);
    } else {
        const bool hasLoggedOut = isRefused && m_identity.kind().empty(); // in another window
        choose();
        m_services.popups.openNext(failureNotice(
            m_services.resources, hasLoggedOut ? LoginMessage::LOGIN_CLOSE_TEXT : LoginMessage::FAILURE_GENERIC_LOGIN));
    }
}

void Login::openLogIn(const std::string& password)
{
    auto form = Node::make<LogInForm>(m_services.resources, Credentials{m_identity.email, password});
    form->on(LogInForm::LOG_IN, m_lifetime, [this](const Credentials& credentials) { logIn(credentials); });
    form->on(LogInForm::FORGOT, m_lifetime,
        [this] { openAddress(m_services.resources, m_services.config.current().baseUrl + "login/forgotPassword"); });
    auto* errors = &form->errors();
    const bool isFromChoice = m_connectionFlow.isLoggedOut(); // otherwise he plays as a guest
    showOnly(std::move(form), {.form = Form::LogIn, .errors = errors, .isFromChoice = isFromChoice});
}

void Login::openSignUp(NewPlayer known)
{
    const bool isFromChoice = m_identity.kind() != AuthenticationType::GUEST;
    auto form = Node::make<SignUpForm>(
        m_services.resources, isFromChoice ? SignUpForm::LogInLink::Shown : SignUpForm::LogInLink::Hidden, std::move(known));
    form->on(SignUpForm::SIGN_UP, m_lifetime, [this](const NewPlayer& player) { signUp(player); });
    form->on(SignUpForm::LOG_IN, m_lifetime, [this] { openLogIn(m_identity.password()); });
    auto* errors = &form->errors();
    showOnly(std::move(form), {.form = Form::SignUp, .errors = errors, .isFromChoice = isFromChoice});
}

void Login::changePassword()
{
    auto form = Node::make<ChangePasswordForm>(m_services.resources);
    form->on(ChangePasswordForm::SUBMIT, m_lifetime, [this](const NewPassword& password) { sendPassword(password); });
    auto* errors = &form->errors();
    showOnly(std::move(form), {.form = Form::Password, .errors = errors});
}

void Login::sendPassword(const NewPassword& password)
{
    constexpr int Patience = 5000; // ms
    m_screen.popup->setBusy(true);
    m_screen.errors->show(""); // of the last attempt
    m_awaited.emplace();
    m_screen.isSent = true;
    m_services.platform.loop().after(
        Patience, *m_awaited, m_screen.popup->lifetime().bind([this] { showError(PopupMessage::WEAK_CONNECTION); }));
    m_connectionFlow.changePassword(password.current, password.wanted);
}

// Tells the player what has become of his sign-up or new password, which he may have asked for before the app was started.
void Login::tell(AccountLogin::News news)
{
    const bool wasAwaited = bool(m_awaited);
    m_awaited.reset();
    const bool knowsLogin = std::exchange(m_screen.email, "") == m_identity.email; // he has just typed this e-mail himself
    switch (news) {
    case AccountLogin::News::Done:
        if (m_screen.isSent && m_screen.form == Form::Password)
            showOnly(Node::make<PasswordChanged>(m_services.resources), {});
        else if (!knowsLogin)
            m_services.popups.open(newLoginNotice(m_services.resources, m_identity.email));
        break;
    case AccountLogin::News::Refused:
        tellFailure(hasPassword() ? LoginMessage::FAILURE_NOLVAR_CHANGEPW : LoginMessage::FAILURE_NOLVAR_CREATE);
        break;
    case AccountLogin::News::Unknown:
        if (wasAwaited) // otherwise he has read that already
            tellFailure(LoginMessage::NO_ANSWER);
    }
}

// In the form that he has sent, or in a notice if he has closed that form.
void Login::tellFailure(std::string_view text)
{
    if (m_screen.isSent) {
        m_screen.popup->setBusy(false);
        return showError(text);
    }
    const auto& texts = m_services.texts;
    const auto title = hasPassword() ? LoginMessage::NOLVAR_CHANGEPW_SUBTITLE : GeneralUIMessage::TITLE_ERROR;
    m_services.popups.open(Node::make<Notice>(m_services.resources, NoticeText{texts.get(title), texts.get(text)}));
}

void Login::warnGuest()
{
    if (m_screen.form == Form::SignUp)
        return; // he is about to get an account, and would lose what he has written
    const bool isKept = m_services.platform.files().keepStorage() && m_services.settings.isSaved(Setting::GUEST_ACCOUNT_ID);
    auto warning = Node::make<GuestWarning>(m_services.resources, isKept);
    warning->on(GuestWarning::SIGN_UP, m_lifetime, [this] { openSignUp(); });
    m_warning.close();
    m_warning = m_services.entrance.open(std::move(warning));
}

void Login::showOnly(std::unique_ptr<Popup> popup, Screen screen)
{
    closeScreens();
    popup->on(CLOSE, m_lifetime, [this] {
        if (m_screen.form == Form::SignUp)
            m_identity.dropUnsent();
        if (m_screen.isFromChoice)
            choose();
        else
            goOnAsBefore();
    });
    m_screen = std::move(screen);
    m_screen.popup = m_services.entrance.open(std::move(popup));
    m_screen.touches = m_services.stage.freeTouches();
}

void Login::showError(std::string_view key)
{
    m_screen.errors->show(m_services.texts.get(key));
}

void Login::closeScreens()
{
    m_screen.popup.close();
    m_warning.close();
    m_notice.close();
    m_screen = {};
}

void Login::goOnAsBefore()
{
    m_log.info("Closing login screen without changing anything");
    const auto form = m_screen.form;
    closeScreens();
    if (!m_connectionFlow.isLoggedOut())
        return;
    if (form == Form::SignUp) // his sign-up has failed, and he goes on as he was
        comeBack();
    else if (form == Form::LogIn) // his login has failed, and he was a guest before
        connect(AuthenticationType::GUEST);
}

void Login::setConnecting(bool connecting)
{
    if (connecting == bool(m_connecting))
        return;
    if (!connecting)
        return m_connecting.close();
    if (m_services.bridge.isAvailable())
        m_connecting = m_services.entrance.open(Node::make<ConnectingSplash>(m_services.resources));
    else
        m_connecting = m_services.entrance.open(
            Node::make<ConnectingScreen>(m_services.resources, m_services.texts.get(GeneralUIMessage::CONNECTING)));
    m_connecting->setBusy(true); // the Back key does not end it
    m_services.stage.dissolve(0.3); // the new screen fades in: meanwhile the old picture covers the bare background
}
