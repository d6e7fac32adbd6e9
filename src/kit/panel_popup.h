#pragma once
#include "core/loop.h"
#include "kit/popup.h"
#include "kit/popup_style.h"

struct PanelLook {
    Size size; // of the contents, without the stripe
    std::string_view frame, fill; // art; the latter is tiled
    bool stripe = false; // for a title
    std::string_view sound = {}; // as it opens; heard only of one that closes by itself

    bool hasClose = true; // a button, at the top right of the stage; in a page below the contents
    bool closesByTouch = false; // anywhere on the panel but on its buttons
    int closesAfter = 0; // milliseconds in sight, which do not pass while the app is away; 0: never
};

// A framed panel in the middle of the stage, over what was there. A new one derives from it and adds to contents() in build().
class PanelPopup : public Popup {
public:
    static constexpr int LEVEL_UP_MILLISECONDS = 4000;

    PanelPopup(Resources& resources, const PanelLook& look);

protected:
    void build() override;
    void goBack() final;
    Node& contents() const { return *m_contents; }
    Size size() const { return m_size; } // of the contents, with a stripe at their top
    const Rectangle& titlePlace() const { return m_titlePlace; } // in the contents' coordinates, with a stripe
    void addBehindFrame(std::unique_ptr<Node> picture); // at the lower right

private:
    void addPanel();
    void addFrame();
    void addCloser();
    void countTime(); // or stop

    PanelLook m_look;
    PopupStyle m_style;
    Size m_size;
    Rectangle m_titlePlace;
    float m_top = 0, m_bottom = 0; // of the frame, above and below the contents
    Timer m_begin, m_end;
    std::int64_t m_since = 0; // when the timer was started
    Node *m_panel = nullptr, *m_back = nullptr, *m_contents = nullptr;
};
