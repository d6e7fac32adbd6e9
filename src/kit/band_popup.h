#pragma once
#include "kit/band.h"
#include "kit/fullscreen_popup.h"

// A popup with a title and a coloured band, on which lists and forms stand.
class BandPopup : public FullscreenPopup {
public:
    BandPopup(Resources& resources, std::string title, const PopupSetup& setup = {})
        : FullscreenPopup(resources, setup)
        , m_text(std::move(title))
    {
    }

protected:
    void build() override;
    Band& band() const { return *m_band; }
    TextBox& title() const { return *m_title; }

private:
    std::string m_text;
    Band* m_band = nullptr;
    TextBox* m_title = nullptr;
};
