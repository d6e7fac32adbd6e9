#include "core/events.h"
#include <doctest/doctest.h>
#include <optional>
#include <string>

TEST_CASE("core: a listener that ends inside an event and adds another one is safe, and the new one hears the next event")
{
    constexpr EventType<> Ring{"ring"};
    EventDispatcher door;
    Lifetime house;
    std::optional<Lifetime> guest(std::in_place);
    std::string heard;
    door.on(Ring, *guest, [&] {
        heard += 'a';
        guest.reset();
        door.on(Ring, house, [&] { heard += 'n'; });
    });
    door.on(Ring, *guest, [&] { heard += 'x'; });
    door.dispatch(Ring);
    CHECK(heard == "a");
    door.dispatch(Ring);
    CHECK(heard == "an");
}
