#pragma once
#include "controls/button.h"
#include "core/resources.h"
#include "display/images.h"

// The base of all that lies over a screen: popups, windows, loading screens. A popup never removes itself. It raises CLOSE, and
// the layer on which it was opened removes it. The Back key never reaches what lies below a popup.
class Popup : public Node {
public:
    explicit Popup(Resources& resources, std::string_view sound = {}); // `sound` is played when the popup is first shown
    ~Popup() override;
    // The player can neither leave nor answer a busy popup: a request is under way.
    virtual void setBusy(bool busy);

protected:
    void build() override;
    // Called when the player wants to leave. Override it to do something first, to close later, or not to close at all.
    virtual void close() { dispatch(CLOSE); }
    virtual void goBack(); // called for the Back key; does what the closing button does
    void closeUnlessBusy(); // what buttons, touches and timers call
    // Sets the width for which the popup is laid out, if that is not the whole stage. The popup stays in the middle of a page
    // that becomes wider.
    void setLayoutWidth(float width);
    // Makes `button` the one that closes the popup.
    template <class T> T& setCloser(T& button)
    {
        m_closer = &button;
        button.on(TRIGGERED, lifetime(), [this] { closeUnlessBusy(); });
        return button;
    }
    Button* closer() const { return m_closer; }

    Resources& m_resources;

private:
    void centre();

    std::string m_sound;
    Button* m_closer = nullptr;
    bool m_isBusy = false;
    float m_layoutWidth = 0;
};

// Darkens what lies behind a popup. It reaches far beyond the stage, since a page may become wider.
std::unique_ptr<Box> popupShade(const Resources& resources);
