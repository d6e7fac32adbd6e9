#pragma once
#include "display/images.h"
#include "kit/popup_style.h"

// How a popup opens, what stands around its contents, and how it closes.
struct PopupSetup {
    // The button that closes the popup. Ok stands at the lower edge of a window; a popup that covers the stage has the cross at
    // the top right instead.
    enum class Closing { None, Cross, Ok };
    enum class Stripe { None, Window, Always }; // behind the title; Window: only if the popup is a window

    Closing closing = Closing::Cross;
    std::string_view sound = {}; // played when the popup opens
    // In a page, the popup is a window of this inner size; elsewhere the popup covers the stage. A width of 0 stands for
    // screenWidth(), and a height of 0 for the stage's height.
    Size window = {};
    bool isAlwaysWindow = false; // whether the popup is a window on phones and tablets, too
    Stripe stripe = Stripe::Window;
    bool footer = false; // whether a window's frame has a footer for buttons
};

// The metal behind a popup's contents. A window also has a frame and dims what lies around it.
class PopupBackground final : public Node {
public:
    PopupBackground(const Resources& resources, const PopupStyle& style, const PopupSetup& setup)
        : m_resources(resources)
        , m_style(style)
        , m_setup(setup)
    {
    }
    const Rectangle& contents() const { return m_contents; } // the place of the contents: inside the frame, above its footer
    bool isWindow() const { return m_isWindow; }
    bool hasFooter() const { return m_hasFooter; }
    bool hasStripe() const { return m_hasStripe; }
    void darken(); // darkens the metal, most of all at its top

private:
    void build() override;
    void addMetal();
    void addStripe();
    void addFrame(std::string_view art);

    const Resources& m_resources;
    const PopupStyle& m_style;
    const PopupSetup& m_setup;
    Rectangle m_contents;
    bool m_isWindow = false, m_hasFooter = false, m_hasStripe = false;
    Node* m_metal = nullptr;
};
