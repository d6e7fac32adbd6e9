#pragma once
#include "display/frame_animation.h"
#include "kit/popup.h"

class TextBox;

// Covers the stage while something loads, or the centre alone: a page keeps its header and footer then, and a bar tells what
// goes on. Its owner decides what CLOSE means, which the Back key raises. A new one derives from it and adds to contents() in
// build().
class LoadingScreen : public Popup {
public:
    enum class Covers { Stage, Centre };
    explicit LoadingScreen(Resources& resources, Covers covers = Covers::Centre);

protected:
    void build() override;
    void goBack() final { leave(); }
    Node& contents() const { return *m_contents; } // below the header, as wide as what is covered
    Size size() const { return m_size; } // of the contents
    float columnWidth() const; // in their middle: what is free between ornaments and animation
    FrameAnimation* animation() const { return m_animation; } // none: not loaded
    TextBox& addLoadingText(); // near the lower edge

private:
    void addBar();
    void addAnimation();

    bool m_hasBar;
    float m_top = 0;
    Size m_size;
    Node* m_contents = nullptr;
    FrameAnimation* m_animation = nullptr;
};
