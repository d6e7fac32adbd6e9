#pragma once
#include "account/error_bar.h"
#include "account/form_field.h"
#include "kit/fullscreen_popup.h"

// A form for an account with Nolvar, the maker of the game. It has a title, a place for what went wrong, and the button below
// that sends the form.
class AccountForm : public FullscreenPopup {
public:
    AccountForm(Resources& resources, std::string_view title, std::string_view button) // keys of their texts
        : FullscreenPopup(resources)
        , m_titleKey(title)
        , m_buttonKey(button)
    {
    }
    ErrorBar& errors() const { return *m_errors; }

protected:
    void build() override;
    Button& button() const { return *m_button; }
    FormField& addField(std::string_view title, FormField::Kind kind, float x, float width, float extraGap = 0);
    float bottom() const; // of the room for fields

private:
    std::string_view m_titleKey, m_buttonKey;
    ErrorBar* m_errors = nullptr;
    Button* m_button = nullptr;
};
