#pragma once
#include "account/account_form.h"
#include "account/text_keys.h"

struct Credentials {
    std::string email, password;
};

class LogInForm final : public AccountForm {
public:
    static constexpr EventType<Credentials> LOG_IN{"nvLogin_eventLogin"};
    static constexpr EventType<> FORGOT{"nvLogin_eventForgotPassword"};

    LogInForm(Resources& resources, Credentials known)
        : AccountForm(resources, LoginMessage::NOLVAR_LOGIN_TITLE, LoginMessage::NOLVAR_LOGIN_BUTTON)
        , m_known(std::move(known))
    {
    }

private:
    void build() override;

    Credentials m_known;
};
