#include "display/spread.h"
#include <algorithm>
#include <cmath>

namespace {
int floorDiv(int a, int b)
{
    return a >= 0 ? a / b : -((b - 1 - a) / b);
}

// How many pixels the bell curve is wide to each side. Farther away it is next to nothing.
int reachOf(float sigma)
{
    return int(std::ceil(sigma * 3));
}

struct Field {
    int left, top, width, height;
    std::vector<float> values;
    float* row(int y) { return values.data() + std::ptrdiff_t(y) * width; }
};

// The shape in larger pixels, with room for what will spread.
Field shrunk(const Coverage& shape, int step, int room)
{
    const int left = floorDiv(shape.left, step) - room, top = floorDiv(shape.top, step) - room;
    const int right = floorDiv(shape.left + shape.width - 1, step) + 1 + room;
    const int bottom = floorDiv(shape.top + shape.height - 1, step) + 1 + room;
    Field field{left, top, right - left, bottom - top, {}};
    field.values.resize(std::size_t(field.width) * std::size_t(field.height));
    const float share = 1 / float(255 * step * step);
    for (int y = 0; y < shape.height; ++y) {
        float* row = field.row(floorDiv(shape.top + y, step) - top);
        for (int x = 0; x < shape.width; ++x)
            row[floorDiv(shape.left + x, step) - left] += float(shape.pixels[std::size_t(y * shape.width + x)]) * share;
    }
    return field;
}

// Blurs `count` lines of `length` pixels, each along itself. The next pixel lies `next` values further on, the next line
// `nextLine`.
void blur(std::vector<float>& values, float sigma, int length, int next, int count, int nextLine)
{
    const int reach = reachOf(sigma);
    std::vector<float> curve(std::size_t(2 * reach + 1)), line(std::size_t(length + 2 * reach));
    float sum = 0;
    for (int i = -reach; i <= reach; ++i)
        sum += curve[std::size_t(i + reach)] = std::exp(-float(i * i) / (2 * sigma * sigma));
    for (float& value : curve)
        value /= sum;
    for (int n = 0; n < count; ++n) {
        float* first = values.data() + std::ptrdiff_t(n) * nextLine;
        for (int i = 0; i < length; ++i)
            line[std::size_t(i + reach)] = first[std::ptrdiff_t(i) * next];
        for (int i = 0; i < length; ++i) {
            float mixed = 0;
            for (std::size_t k = 0; k < curve.size(); ++k)
                mixed += curve[k] * line[std::size_t(i) + k];
            first[std::ptrdiff_t(i) * next] = mixed;
        }
    }
}
}

int Spread::step() const
{
    constexpr float Smooth = 3; // a blur with a sigma of so many pixels still looks smooth with half of them
    int step = 1;
    while (float(step) * Smooth <= sigma)
        step *= 2;
    return step;
}

Coverage soften(const Coverage& shape, const Spread& by)
{
    if (shape.pixels.empty())
        return {};
    const int step = by.step();
    constexpr float LeastSigma = 0.1f; // blurs nothing; the curve divides by sigma, which may be 0
    const float sigma = std::max(by.sigma / float(step), LeastSigma);
    auto field = shrunk(shape, step, reachOf(sigma));
    blur(field.values, sigma, field.width, 1, field.height, field.width);
    blur(field.values, sigma, field.height, field.width, field.width, 1);

    const auto shade = [&](int x, int y) { return std::min(field.row(y)[x] * by.strength * 255 + 0.5f, 255.f); };
    constexpr float Visible = 2; // of 255
    int left = field.width, right = 0, top = field.height, bottom = 0;
    for (int y = 0; y < field.height; ++y)
        for (int x = 0; x < field.width; ++x)
            if (shade(x, y) >= Visible) {
                left = std::min(left, x);
                right = std::max(right, x + 1);
                top = std::min(top, y);
                bottom = y + 1;
            }
    if (right <= left)
        return {};
    Coverage result{field.left + left, field.top + top, right - left, bottom - top, {}};
    result.pixels.reserve(std::size_t(result.width) * std::size_t(result.height));
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x)
            result.pixels.push_back(static_cast<std::uint8_t>(shade(x, y)));
    return result;
}
