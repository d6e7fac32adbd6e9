#pragma once
#include "controls/list.h"
#include "core/resources.h"
#include "display/images.h"
#include <string>

// A choice as the player sees it.
struct Option {
    std::string label;
    TexturePtr picture;
};

// One of the large tiles between which the player chooses: its label above, its picture in the middle, a glowing frame
// once it is chosen.
class OptionTile : public ListItem {
public:
    OptionTile(Resources& resources, const std::vector<Option>& options)
        : m_resources(resources)
        , m_options(options)
    {
    }
    void show(std::size_t index) override;
    void setSelected(bool selected) override;

    static Size size(const Resources& resources) { return resources.pick(Size{282, 307}, Size{307, 340}, Size{150, 165}); }
    static float fontSize(const Resources& resources) { return resources.pick(22.f, 22.f, 10.f); }
    // What is drawn inside the tile leaves this free.
    static float frameWidth(const Resources& resources) { return resources.pick(3.f, 4.f, 2.f); }

protected:
    void build() override;
    void measure() override;
    virtual float textEnd() const { return m_label->y() + m_label->height(); } // the picture stands below it

    Resources& m_resources;
    Node *m_frame = nullptr, *m_chosenFrame = nullptr; // the lowest children
    Label* m_label = nullptr;
    Image* m_picture = nullptr;

private:
    const std::vector<Option>& m_options;
};
