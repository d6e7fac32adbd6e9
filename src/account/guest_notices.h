#pragma once
#include "kit/question.h"

// Before the first login as a guest: what that means, here or where nothing can be kept. Its one answer goes on.
std::unique_ptr<Question> firstGuestNotice(Resources& resources, bool isKept, std::function<void()> goOn);

// How he logs in from now on: a sign-up or new password has worked after all, or was made in another window.
std::unique_ptr<Notice> newLoginNotice(Resources& resources, const std::string& email);

// Asks a guest to sign up, so that he keeps what he has won.
class GuestWarning final : public FullscreenPopup {
public:
    static constexpr EventType<> SIGN_UP{"guestWarning_eventUpgrade"};

    explicit GuestWarning(Resources& resources, bool isKept = true) // false: his device keeps nothing
        : FullscreenPopup(resources, {.closing = PopupSetup::Closing::None})
        , m_isKept(isKept)
    {
    }

private:
    void build() override;
    void goBack() override { } // he shall choose
    struct Space {
        float top, height;
    };
    TextBox& addText(std::string_view key, Space space, Colour colour);
    std::unique_ptr<Button> signUpButton();

    const bool m_isKept;
};
