#pragma once
#include "account/error_bar.h"
#include "account/form_field.h"
#include "kit/band_popup.h"

struct NewPassword {
    std::string current, wanted;
};

class ChangePasswordForm final : public BandPopup {
public:
    static constexpr EventType<NewPassword> SUBMIT{"nvChangePre_eventSubmit"};

    explicit ChangePasswordForm(Resources& resources);
    ErrorBar& errors() const { return *m_errors; } // in place of the subtitle
    void setBusy(bool busy) override;

private:
    void build() override;
    void addFields(float top);

    ErrorBar* m_errors = nullptr;
    Button* m_button = nullptr;
};

// Tells the player that his new password counts.
class PasswordChanged final : public BandPopup {
public:
    explicit PasswordChanged(Resources& resources);

private:
    void build() override;
};
