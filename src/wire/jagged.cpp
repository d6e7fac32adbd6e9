#include "wire/jagged.h"
#include <algorithm>
#include <type_traits>

namespace {
template <class Item> constexpr std::size_t ITEMS_PER_LENGTH = sizeof(Integer) / sizeof(Item);

template <class Item> struct FlattenedArray {
    const std::vector<Item>& items;
    std::size_t at = 0;
    bool isBroken = false;

    bool isDataAvailable() const { return !isBroken && at < items.size(); }
    bool require(std::size_t count) // false: there are not so many items left, and the list is broken
    {
        isBroken = isBroken || items.size() - at < count;
        return !isBroken;
    }
    int readLength() // a length below 1 means that nothing follows
    {
        if (!require(ITEMS_PER_LENGTH<Item>))
            return 0;
        std::uint32_t result = 0;
        for (std::size_t i = 0; i < ITEMS_PER_LENGTH<Item>; ++i)
            result = result << 8 | static_cast<std::make_unsigned_t<Item>>(items[at++]);
        return static_cast<int>(result);
    }
    void read(std::vector<int>& list)
    {
        const auto size = static_cast<std::size_t>(std::max(readLength(), 0));
        if (!require(size))
            return;
        list.assign(items.begin() + at, items.begin() + at + size);
        at += size;
    }
    void read(Jagged2D& group)
    {
        // The protocol allows that the numbers end before a group has as many lists as its length says.
        for (int left = readLength(); left > 0 && isDataAvailable(); --left)
            read(group.emplace_back());
    }
};

template <class Item> void writeLength(std::vector<Item>& items, std::size_t length)
{
    for (auto i = ITEMS_PER_LENGTH<Item>; i-- > 0;)
        items.push_back(static_cast<Item>(length >> 8 * i));
}
template <class Item> void write(std::vector<Item>& items, int item)
{
    items.push_back(static_cast<Item>(item));
}
template <class Item, class Element> void write(std::vector<Item>& items, const std::vector<Element>& list)
{
    writeLength(items, list.size());
    for (const auto& element : list)
        write(items, element);
}
}

template <class Jagged, class Flat> bool parseJagged(const Flat& numbers, Jagged& lists)
{
    FlattenedArray<typename Flat::value_type> source{numbers};
    lists.clear();
    while (source.isDataAvailable())
        source.read(lists.emplace_back());
    return !source.isBroken;
}

template <class Flat, class Jagged> Flat toJagged(const Jagged& lists)
{
    Flat numbers;
    for (const auto& list : lists)
        write(numbers, list);
    return numbers;
}

template bool parseJagged(const std::vector<Byte>&, Jagged2D&);
template bool parseJagged(const std::vector<Byte>&, Jagged3D&);
template bool parseJagged(const Integers&, Jagged2D&);
template bool parseJagged(const Integers&, Jagged3D&);
template std::vector<Byte> toJagged(const Jagged2D&);
template std::vector<Byte> toJagged(const Jagged3D&);
template Integers toJagged(const Jagged2D&);
template Integers toJagged(const Jagged3D&);
