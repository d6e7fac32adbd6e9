#pragma once
#include "controls/control.h"
#include "core/resources.h"
#include "display/images.h"
#include "kit/text_box.h"

// A level on a player card. It stands beside a bar that fills on the way to the next one, or alone where only the whole level
// is known.
class CardLevel final : public Control {
public:
    enum class Of { Player, Game };
    CardLevel(Resources& resources, float width, Of of)
        : m_resources(resources)
        , m_of(of)
    {
        m_size.width = width;
    }
    void showWithBar(double level); // `level` is the whole level plus the part of the way to the next one
    void showAlone(int level);

private:
    void build() override;
    void measure() override;
    void show(std::int64_t level, bool hasBar);

    Resources& m_resources;
    Of m_of;
    float m_inset = 0, m_room = 0; // `m_room` is the width of the full bar
    SlicedImage *m_back = nullptr, *m_emptyBar = nullptr, *m_bar = nullptr;
    Image* m_icon = nullptr;
    TextBox *m_beside = nullptr, *m_alone = nullptr; // show the number with and without a bar
};
