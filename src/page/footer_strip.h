#pragma once
#include "controls/control.h"
#include "display/images.h"
#include "kit/pictures.h"

// A part of the footer. Its background is as wide as the strip; the contents stand in the middle.
class FooterStrip : public Control {
public:
    FooterStrip(Resources& resources, Size contents)
        : m_resources(resources)
        , m_contentsSize(contents)
    {
        m_size = contents;
    }
    void setBackgroundHeight(float height) { m_background->setHeight(height); }
    void showBackground(bool shown) { m_background->setVisible(shown); }

protected:
    void build() override;
    void measure() override;
    template <class Picture> void setBackground(std::unique_ptr<Picture> background)
    {
        m_background = &insert(std::move(background), 0);
        m_background->setTouchable(false);
    }
    // The picture is repeated sideways, and scaled to be high enough for `mostHeight`.
    void setBackground(std::string_view art, float mostHeight, float y = 0);
    Node& contents() const { return *m_contents; }
    const Size& contentsSize() const { return m_contentsSize; }
    void openFanPage();
    void leaveFullScreen(); // else the game would cover what the page is about to show

    Resources& m_resources;

private:
    Size m_contentsSize;
    Node *m_background = nullptr, *m_contents = nullptr;
};
