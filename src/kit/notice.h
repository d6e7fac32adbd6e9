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
    // Glowing, between the text, which moves up, and the buttons.
    void addPicture(std::unique_ptr<Node> picture);
    void makeRoom(float height); // for a picture that comes while the notice is shown: the text stands above it from the start

protected:
    void build() override;
    TextBox* title() const { return m_title; }
    TextBox* text() const { return m_text; }
    virtual float textEnd() const { return size().height; } // of the room for text and picture

private:
    NoticeText m_texts;
    TextBox *m_title = nullptr, *m_text = nullptr;
};

// That something has failed: a text by its key, below the title of all of these.
std::unique_ptr<Notice> failureNotice(Resources& resources, std::string_view text, const PopupFrame& frame = {});
