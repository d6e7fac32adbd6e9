#pragma once
#include "account/account_form.h"
#include "account/text_keys.h"
#include "services/identity.h"

class SignUpForm final : public AccountForm {
public:
    static constexpr EventType<NewPlayer> SIGN_UP{"nvCreate_eventSignUp"};
    static constexpr EventType<> LOG_IN{"nvCreate_eventLogin"}; // he has an account already

    enum class LogInLink { Hidden, Shown };
    SignUpForm(Resources& resources, LogInLink link, NewPlayer known = {})
        : AccountForm(resources, LoginMessage::NOLVAR_CREATE_TITLE, LoginMessage::NOLVAR_CREATE_BUTTON)
        , m_link(link)
        , m_known(std::move(known))
    {
    }

private:
    void build() override;
    void addLogInRow();
    void addFields(float top);

    LogInLink m_link;
    NewPlayer m_known;
};
