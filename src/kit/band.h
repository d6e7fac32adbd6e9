#pragma once
#include "controls/control.h"
#include "core/resources.h"
#include "display/images.h"
#include <string>

// The coloured band across a screen, behind its options or its games. As wide as its owner makes it.
class Band final : public Control {
public:
    // Without `art`, the band has the picture that lies behind the lobby's games.
    Band(Resources& resources, float height, std::string_view art = {})
        : m_resources(resources)
        , m_art(art)
    {
        m_size.height = height;
    }
    // The height of the lines at its upper and lower edge, which its contents leave free.
    float border() const { return m_border; }

private:
    void build() override;
    void measure() override { m_picture->setSize(m_size.width, m_size.height); }

    Resources& m_resources;
    std::string m_art;
    SizedPicture* m_picture = nullptr;
    float m_border = 0;
};
