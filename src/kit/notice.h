#pragma once
#include "kit/fullscreen_popup.h"

struct NoticeText {
    std::string title, text; // each may be empty
    float titleSize = 0, textSize = 0; // of the fonts; 0: the usual ones
    bool titleWraps = false; // else it shrinks to one line
};

// A text in the middle, below a title.
class Notice : public FullscreenPopup {
public:
    Notice(Resources& resources, NoticeText text, PopupFrame frame = {});

protected:
    void build() override;
    TextBox* title() const { return m_title; }
    TextBox* text() const { return m_text; }
    void addPicture(std::unique_ptr<Node> picture); // glowing, below the text

private:
    NoticeText m_texts;
    TextBox *m_title = nullptr, *m_text = nullptr;
};
