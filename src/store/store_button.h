#pragma once
#include "kit/click_button.h"

// A button whose looks come from an archive of the server's theme. As large as its usual picture; a pressed one that is larger
// grows around the middle.
class StoreButton final : public ClickButton {
public:
    StoreButton(Resources& resources, std::string archive, TextFormat format, std::string_view text); // the latter's key

private:
    void build() override;
    Rectangle skinBox(Look look) const override;

    std::string m_archive;
    TextFormat m_format;
    std::string_view m_text;
    bool m_hasArt = false; // else it looks like any other button
};
