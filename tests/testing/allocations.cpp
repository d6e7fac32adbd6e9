#include "testing/allocations.h"
#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <new>

// Replaces every form of new and delete that the game and its graphics libraries use. Otherwise a delete of this file could get
// memory that the standard library's new has taken.
namespace {
std::atomic<long> count;

void* take(std::size_t size, std::align_val_t alignment = {})
{
    ++count;
    void* memory = nullptr; // of exactly this size, or the sanitizer would miss what runs over its end
    if (alignment == std::align_val_t{})
        memory = std::malloc(size);
    else if (posix_memalign(&memory, std::max(std::size_t(alignment), sizeof(void*)), size) != 0)
        return nullptr;
    return memory;
}
void* orThrow(void* memory)
{
    if (!memory)
        throw std::bad_alloc();
    return memory;
}
}

long allocations()
{
    return count;
}

void* operator new(std::size_t size)
{
    return orThrow(take(size));
}
void* operator new[](std::size_t size)
{
    return orThrow(take(size));
}
void* operator new(std::size_t size, const std::nothrow_t&) noexcept
{
    return take(size);
}
void* operator new[](std::size_t size, const std::nothrow_t&) noexcept
{
    return take(size);
}
void* operator new(std::size_t size, std::align_val_t alignment)
{
    return orThrow(take(size, alignment));
}
void* operator new[](std::size_t size, std::align_val_t alignment)
{
    return orThrow(take(size, alignment));
}
void operator delete(void* memory) noexcept
{
    std::free(memory);
}
void operator delete[](void* memory) noexcept
{
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept
{
    std::free(memory);
}
void operator delete[](void* memory, std::size_t) noexcept
{
    std::free(memory);
}
void operator delete(void* memory, std::align_val_t) noexcept
{
    std::free(memory);
}
void operator delete[](void* memory, std::align_val_t) noexcept
{
    std::free(memory);
}
void operator delete(void* memory, std::size_t, std::align_val_t) noexcept
{
    std::free(memory);
}
void operator delete[](void* memory, std::size_t, std::align_val_t) noexcept
{
    std::free(memory);
}
