#pragma once
#include "display/images.h"
#include "kit/popup_style.h"

struct PopupFrame {
    // The button that closes it. Ok: in the footer of a window; where there is none, the cross at the top right.
    enum class Closing { None, Cross, Ok };
    enum class Stripe { None, Window, Always }; // behind the title; Window: in those alone

    Closing closing = Closing::Cross;
    std::string_view sound = {}; // as it opens
    // A popup covers the stage. In a page it is a window, as large inside as this; a side of 0 is the stage's.
    Size window = {};
    bool isAlwaysWindow = false; // on phones and tablets too
    Stripe stripe = Stripe::Window;
    bool footer = false; // of a window's frame, for buttons
};

// Metal behind a popup's contents. A window has a frame besides, and dims what is around it.
class PopupBackground final : public Node {
public:
    PopupBackground(const Resources& resources, const PopupStyle& style, const PopupFrame& frame)
        : m_resources(resources)
        , m_style(style)
        , m_frame(frame)
    {
    }
    const Rectangle& contents() const { return m_contents; } // where they lie: inside the frame, above its footer
    bool isWindow() const { return m_isWindow; }
    bool hasFooter() const { return m_hasFooter; }
    bool hasStripe() const { return m_hasStripe; }
    void darken(); // the metal, most of all at its top

private:
    void build() override;
    void addMetal();
    void addStripe();
    void addFrame(std::string_view art);

    const Resources& m_resources;
    const PopupStyle& m_style;
    const PopupFrame& m_frame;
    Rectangle m_contents;
    bool m_isWindow = false, m_hasFooter = false, m_hasStripe = false;
    Node* m_metal = nullptr;
};
