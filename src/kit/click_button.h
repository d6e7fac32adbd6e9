#pragma once
#include "controls/button.h"
#include "kit/pictures.h"
#include "sound/sounds.h"

// A button that plays a sound when it is pressed, before its owner acts.
class ClickButton : public Button {
public:
    explicit ClickButton(Resources& resources, std::string_view sound = AppSound::CLICK); // a name; empty: silent
    ~ClickButton() override;
    void setSound(std::string_view sound) { m_sound = sound; }

    // Both set the same art for the normal and the pressed look, which is larger.
    void setPicture(std::string_view art);
    void setPanel(std::string_view art, float border = 5);
    // The text shrinks if it is longer than the button. It is grey while the button is disabled.
    void setText(TextFormat format, std::string text);

protected:
    void build() override;

    Resources& m_resources;

private:
    std::string m_sound;
};
