#pragma once
#include "kit/fullscreen_popup.h"

struct NoticeText {
    std::string title, text; // each may be empty
    float titleSize = 0, textSize = 0; // font sizes; 0: the usual ones
    bool titleWraps = false; // false: the title shrinks to fit into one line
};

// A popup with a text in the middle, below a title.
class Notice : public FullscreenPopup {
public:
    Notice(Resources& resources, NoticeText text, PopupSetup setup = {});
    // Adds a glowing picture between the buttons and the text, which moves up.
    void addPicture(std::unique_ptr<Node> picture);
    // Keeps room for a picture that comes later, so that the text need not move then.
    void makeRoom(float height);

protected:
    void build() override;
    TextBox* title() const { return m_title; }
    TextBox* text() const { return m_text; }

private:
    NoticeText m_texts;
    TextBox *m_title = nullptr, *m_text = nullptr;
};

// Makes a notice that something has failed. `text` is the key of its text; all of these notices have the same title.
std::unique_ptr<Notice> failureNotice(Resources& resources, std::string_view text);
