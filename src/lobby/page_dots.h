#pragma once
#include "controls/scroller.h"
#include "core/resources.h"
#include "display/images.h"

// A row of dots that shows which page of a scroller is visible. A press near a dot leads to its page.
class PageDots final : public Control {
public:
    PageDots(Resources& resources, Scroller& scroller)
        : m_resources(resources)
        , m_scroller(scroller)
    {
    }
    static float dotSize(const Resources& resources);

private:
    void build() override;
    void show();
    void turn(const Touch& touch);

    Resources& m_resources;
    Scroller& m_scroller;
    int m_pages = 0;
    Image* m_current = nullptr; // the dot of the visible page
};
