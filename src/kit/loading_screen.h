#pragma once
#include "display/frame_animation.h"
#include "kit/popup.h"

class TextBox;

// Covers the stage while something loads, or only the centre: a page then keeps its header and footer, and a bar says that the
// game is coming. The Back key raises CLOSE, and the owner decides what that means. Derive a new loading screen from this
// class, and add to contents() in build().
class LoadingScreen : public Popup {
public:
    enum class Covers { Stage, Centre };
    explicit LoadingScreen(Resources& resources, Covers covers = Covers::Centre);

protected:
    void build() override;
    void goBack() final { closeUnlessBusy(); }
    Node& contents() const { return *m_contents; } // below the header, as wide as what is covered
    Size size() const { return m_size; } // the contents' size
    float columnWidth() const; // the free width between the ornaments and the animation
    FrameAnimation* animation() const { return m_animation; } // null: its pictures are not loaded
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
