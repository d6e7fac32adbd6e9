#pragma once
#include "display/frame_animation.h"
#include "kit/popup.h"

// Covers the stage, or what a header and a footer leave of it, while something loads. Its owner decides what CLOSE means, which
// the Back key raises. A new one derives from it and adds to contents() in build().
class LoadingScreen : public Popup {
public:
    explicit LoadingScreen(Resources& resources, float header = 0, float footer = 0)
        : Popup(resources)
        , m_header(header)
        , m_footer(footer)
    {
    }

protected:
    void build() override;
    void goBack() final { leave(); }
    Node& contents() const { return *m_contents; } // below the header, as wide as the stage
    Size size() const; // of the contents
    float columnWidth() const; // in their middle: what is free between ornaments and animation
    FrameAnimation* animation() const { return m_animation; } // none: not loaded

private:
    float m_header, m_footer;
    Node* m_contents = nullptr;
    FrameAnimation* m_animation = nullptr;
};
