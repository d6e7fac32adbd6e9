#pragma once

// A container destroys its elements when it is emptied, so empty() and destroyElementsOf() do the same. Other apps call either.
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
