#include "kit/drawer_key.h"

void closeByBackKey(Drawers& drawers, BackKeys& keys)
{
    const auto open = std::make_shared<std::optional<Lifetime>>(); // until all of them have come to rest closed
    drawers.on(DRAWER_STEP, drawers.lifetime(), [&drawers, &keys, open] {
        if (*open || !drawers.isAnyOpen())
            return;
        open->emplace();
        keys.add(**open, [&drawers] {
            for (const auto side : {Side::Left, Side::Right, Side::Top, Side::Bottom})
                if (drawers.isOpen(side))
                    return drawers.toggle(side);
        });
    });
    drawers.on(DRAWER_END, drawers.lifetime(), [&drawers, open] {
        if (!drawers.isAnyOpen())
            open->reset();
    });
}
