#pragma once
#include "kit/popup.h"
#include "kit/popup_background.h"
#include "kit/text_box.h"

// A popup or window on a background of metal. Derive a new one from this class, or from one that derives from it, and add what
// it shows in build().
class FullscreenPopup : public Popup {
public:
    explicit FullscreenPopup(Resources& resources, const PopupSetup& setup = {});

protected:
    void build() override;
    Node& contents() const { return *m_contents; } // the closing button lies above them
    Size size() const { return {m_background->contents().width, m_background->contents().height}; } // the contents' size
    const PopupStyle& style() const { return m_style; }
    PopupBackground& background() const { return *m_background; }

    float textWidth() const;
    // Places a button in the middle of the footer or, without a footer, near the lower edge.
    void placeLow(Button& button);
    float roomEnd() const { return m_roomEnd; } // where the room for other contents ends, above such a button
    TextBox& addTitle(std::string text, TextFormat format, TextBox::Lines lines = TextBox::Lines::One);
    void lightUp(const Node& picture); // adds rays of light around this picture, behind all contents

private:
    void addCloser();

    PopupSetup m_setup;
    PopupStyle m_style;
    PopupBackground* m_background = nullptr;
    Node* m_contents = nullptr;
    float m_roomEnd = 0;
};
