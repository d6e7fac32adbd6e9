#pragma once
#include "controls/scroller.h"
#include "core/resources.h"
#include "display/images.h"

// Which page is seen, as a row of dots. A press near one turns to its page.
class PageDots final : public Control {
public:
    PageDots(Resources& resources, Scroller& scroller)
        : m_resources(resources)
        , m_scroller(scroller)
    {
    }
    static float size(const Resources& resources); // of a dot

private:
    void build() override;
    void show();
    void turn(const Touch& touch);

    Resources& m_resources;
    Scroller& m_scroller;
    int m_pages = 0;
    Image* m_current = nullptr;
};
