#include "account/form_field.h"
#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "popups/text_keys.h"
#include "services/other_window.h"
#include "shell/walk.h"
#include "store/text_keys.h"

// How he comes to an account, changes it, and gets back there.
namespace {
const std::string EMAILS[]{"ann@home.example", "ben@home.example", "cat@home.example"};
const std::string PASSWORDS[]{"a long password", "another password"};
}

void Walk::writeSomething()
{
    const auto all = fields();
    const int password = any(2);
    const bool hasEmail = all.size() != 3; // else the password is changed
    for (std::size_t i = 0; i < all.size(); ++i)
        all[i]->setText(i == 0 && hasEmail ? EMAILS[any(3)]
                : all.size() == 5 && i < 3 ? "Ann"
                                           : PASSWORDS[i == 0 ? 1 - password : password]);
    if (!hasEmail && !m_server.opens(m_email, PASSWORDS[password])) // else it is from elsewhere
        m_wanted = PASSWORDS[password];
}

void Walk::changePasswordElsewhere()
{
    if (m_kind != AuthenticationType::NOLVAR || !m_server.opens(m_email, m_password))
        return;
    m_server.changePassword(m_email, PASSWORDS[m_password == PASSWORDS[0]]);
    m_word.changedElsewhere();
    m_wanted.clear();
}

void Walk::useOtherWindow()
{
    OtherWindow window(m_phone->files());
    auto& identity = window.identity;
    const auto &email = EMAILS[any(3)], &password = PASSWORDS[any(2)];
    if (!m_isLast || identity.kind() != m_kind)
        return; // Somebody else plays there.
    if (const auto& change = m_app->services().identity.change(); change && change->current == password)
        return; // What he has typed here as his old password must not become right only now.
    m_word.changedElsewhere();
    if (m_kind == AuthenticationType::GUEST && m_server.opens(m_email, m_email) && m_server.signUp(m_userId, email, password)) {
        identity.want({email, "Ann", "Ann", password});
        identity.setSent();
        identity.applySent();
        m_reception->cut();
        pass(50); // he knows that he is out
    } else if (m_kind == AuthenticationType::NOLVAR && m_server.opens(identity.email, identity.password())) {
        m_server.changePassword(identity.email, password);
        identity.setPassword(password);
        identity.keepForNextStart();
        m_wanted = password;
    }
}

void Walk::leaveOtherWindow()
{
    OtherWindow window(m_phone->files());
    const auto &email = EMAILS[any(3)], &password = PASSWORDS[any(2)];
    const auto userId = m_server.userOf(email, password);
    if (userId == m_userId)
        return;
    window.identity.forget();
    if (userId >= 0) {
        window.identity.begin(email, password);
        window.identity.setUserId(userId);
    }
    m_isLast = false;
    m_wanted.clear(); // What he has changed there is no longer kept.
}

// Does what the screen offers, from its top. Returns whether that tap counts, since one must be enough.
bool Walk::goOn()
{
    using namespace LoginMessage;
    const auto pressed = [this](std::string_view notice, std::string_view button) {
        const bool isShown = sees(notice);
        if (isShown)
            press(button);
        return isShown;
    };
    if (sees(PopupMessage::NEWVERSION_TITLE)) { // he installs it
        start();
        return false;
    }
    if (sees(PaymentMessage::TITLE)) { // it lies over everything, as a dialog of the device does
        back();
        return false;
    }
    const bool isMaintenance = offers("TRY AGAIN");
    if (isMaintenance || offers("RETRY")) {
        pass(400); // Before that, the press would count as meant for the screen before. It is the same below.
        back();
        return !isMaintenance;
    }
    const auto& services = m_app->services();
    const bool isExplained = sees(PopupMessage::DISCONNECT_TEXT) || sees(PopupMessage::WEAK_CONNECTION);
    if (isExplained && sees(PopupMessage::DISCONNECT_BUTTON)) { // without this button, it only explains why a game loads slowly
        pass(400);
        const bool isOffered = offers(text(PopupMessage::DISCONNECT_BUTTON)); // else it is tried already
        if (isOffered)
            press(PopupMessage::DISCONNECT_BUTTON);
        return isOffered;
    }
    if (sees(LOGIN_CLOSE_BUTTON) && pressed(LOGIN_CLOSE_TEXT, LOGIN_CLOSE_BUTTON))
        return true;
    if (!services.popups.isEmpty()) {
        back();
        return false; // this popup does not keep him out
    }
    if (pressed(GUEST_FIRSTTIME_TITLE, GeneralUIMessage::BUTTON_OK))
        return false; // he is told that once, whatever happens
    if (pressed(GUEST_WARNING_TITLE, GUEST_WARNING_BTN_NO))
        return true;
    const auto password = std::find_if(
        std::begin(PASSWORDS), std::end(PASSWORDS), [this](const auto& one) { return m_server.opens(m_email, one); });
    const bool isBranded = m_kind == AuthenticationType::NOLVAR && password != std::end(PASSWORDS);
    if (sees(NOLVAR_LOGIN_SUBTITLE) && isBranded) {
        const auto form = fields();
        form[0]->setText(m_email);
        form[1]->setText(*password);
        pass(50);
        press(NOLVAR_LOGIN_BUTTON);
        return m_password == *password; // else the one that the game had kept was refused
    }
    if (sees(LOGIN_GUEST)) {
        const bool isThere = isBranded || m_kind == AuthenticationType::FACEBOOK || m_server.opens(m_email, m_password)
            || !services.settings.text(Setting::loginChange(m_userId)).empty();
        m_returnsTo = isThere ? m_userId : -1;
        press(isBranded ? LOGIN_NOLVAR : m_kind == AuthenticationType::FACEBOOK ? LOGIN_FACEBOOK : LOGIN_GUEST);
        return true;
    }
    if (services.entrance.children().empty())
        return false;
    for (auto* input : allOf<TextInput>(services.entrance))
        input->blur(); // else the key closes the keyboard only
    pass(400);
    back();
    return true;
}
