#pragma once

// What a container owns ends with its place in it, so that emptying it is all there is to do.
namespace CleanupUtils {
template <class... Containers> void empty(Containers&... containers)
{
    (containers.clear(), ...);
}
template <class... Containers> void destroyElementsOf(Containers&... containers)
{
    (containers.clear(), ...);
}
template <class... Pointers> void destroyAll(Pointers&... pointers)
{
    (pointers.reset(), ...);
}
}
