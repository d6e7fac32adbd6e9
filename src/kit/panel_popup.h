#pragma once
#include "core/loop.h"
#include "kit/popup.h"
#include "kit/popup_style.h"

struct PanelLook {
    Size size; // the contents' size without the stripe
    std::string_view frame, fill; // names of art; `fill` is tiled
    bool hasTitle = false; // it stands in a stripe or, where the look has none, in a higher edge of the frame
    std::string_view sound = {}; // played when the popup opens; only popups that close by themselves have a sound

    bool hasClose = true; // whether a closing button stands at the top right of the stage, or in a page below the contents
    bool closesByTouch = false; // whether a touch on the panel closes the popup, except on a button
    int closesAfter = 0; // how many milliseconds the popup is shown, not counting those while the app is away; 0: for ever
};

// A framed panel in the middle of the stage, over the screen. Derive a new one from this class, and add to contents() in
// build().
class PanelPopup : public Popup {
public:
    static constexpr int LEVEL_UP_MILLISECONDS = 4000;

    PanelPopup(Resources& resources, const PanelLook& look);

protected:
    void build() override;
    void goBack() final;
    Node& contents() const { return *m_contents; }
    Size size() const { return m_size; } // the contents' size with the stripe
    // Where the title stands, in the contents' coordinates.
    const Rectangle& titlePlace() const { return m_titlePlace; }
    void addBehindFrame(std::unique_ptr<Node> picture); // adds it at the lower right

private:
    void addPanel();
    void addFrame();
    void addCloser();
    void countTime(); // starts or stops the time after which the popup closes

    PanelLook m_look;
    PopupStyle m_style;
    Size m_size;
    Rectangle m_titlePlace;
    float m_top = 0, m_bottom = 0; // the height of the frame above and below the contents
    Timer m_untilClosed;
    std::int64_t m_since = 0; // when `m_untilClosed` was started
    Node *m_panel = nullptr, *m_background = nullptr, *m_contents = nullptr;
};
