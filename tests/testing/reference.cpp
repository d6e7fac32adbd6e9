#include "testing/reference.h"
#include "testing/art.h"
#include <cstdlib>
#include <doctest/doctest.h>

namespace {
constexpr int NOTICEABLE = 24; // of 255

// Makes one pixel of each square of pixels, with their average colour.
Screenshot shrunk(const Screenshot& picture)
{
    constexpr int SmallWidth = 240;
    const int by = picture.width / SmallWidth;
    Screenshot small{picture.width / by, picture.height / by, {}};
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x)
            for (int channel = 0; channel < 4; ++channel) {
                int sum = 0;
                for (int i = 0; i < by * by; ++i)
                    sum += picture.rgba[std::size_t(((y * by + i / by) * picture.width + x * by + i % by) * 4 + channel)];
                small.rgba.push_back(std::uint8_t(sum / (by * by)));
            }
    return small;
}
}

bool looksAsBefore(const Screenshot& picture, const std::string& name)
{
    const auto small = shrunk(picture);
    picture.save("build/pictures/" + name + ".png");
    small.save("build/pictures/small/" + name + ".png");
    const auto before = readPicture("tests/pictures/" + name + ".png");
    const auto isAlike = [](int now, int then) { return std::abs(now - then) <= NOTICEABLE; };
    const bool isSame = before && before->width == small.width && before->height == small.height
        && std::ranges::equal(small.rgba, before->rgba, isAlike);
    if (!isSame)
        MESSAGE("build/pictures/", name, ".png looks new. To accept it: cp build/pictures/small/", name, ".png tests/pictures/");
    return isSame;
}
