#pragma once
#include "controls/button.h"
#include "core/resources.h"
#include "display/images.h"

// What lies over the rest of the screen: popups, windows, loading screens. It never removes itself but raises CLOSE, on which the
// layer that it was opened on removes it. The device's Back key never gets past it.
class Popup : public Node {
public:
    explicit Popup(Resources& resources, std::string_view sound = {}); // heard when it is first shown
    ~Popup() override;
    // The player can neither leave nor answer, for as long as a request is under way.
    virtual void setBusy(bool busy);

protected:
    void build() override;
    // The player wants to leave. Override it to do something first, or to close later or not at all.
    virtual void close() { dispatch(CLOSE); }
    virtual void goBack(); // the Back key: does what the closing button does
    void leave(); // what buttons, touches and timers call
    // It stays in the middle of a page that becomes wider. A popup is laid out for the whole stage unless it says so here.
    void setLayoutWidth(float width);
    // A press on it leaves.
    template <class T> T& setCloser(T& button)
    {
        m_closer = &button;
        button.on(TRIGGERED, lifetime(), [this] { leave(); });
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
