#pragma once
#include "kit/question.h"

// Tells what it means to be a guest, before his first login. `isKept` is false if this device cannot keep his account. `goOn` is
// called when he has read it.
std::unique_ptr<Question> firstGuestNotice(Resources& resources, bool isKept, std::function<void()> goOn);

// Tells a player with which e-mail and password he logs in from now on. He reads it if a sign-up or a new password has worked
// after all, or was made in another window.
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
