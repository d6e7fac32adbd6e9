#pragma once
#include "kit/click_button.h"

// A button with the pictures of an archive from the server. It is as large as its usual picture. If the picture for a pressed
// button is larger, the button grows around its middle.
class StoreButton final : public ClickButton {
public:
    StoreButton(Resources& resources, std::string archive, TextFormat format, std::string text);

private:
    void build() override;
    Rectangle skinBox(Look look) const override;

    std::string m_archive;
    TextFormat m_format;
    std::string m_text;
    bool m_hasArt = false; // false: it looks like any other button
};
