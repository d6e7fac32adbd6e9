#include "kit/text_formats.h"

TextFormat plainText(float size, Colour colour, Align align)
{
    return {.size = size, .colour = colour, .align = align};
}

TextFormat boldText(float size, Colour colour, Align align)
{
    return {.size = size, .colour = colour, .align = align, .bold = true};
}

std::vector<TextRun> textRuns(const FormattedText& text, const TextFormat& format)
{
    std::vector<TextRun> runs;
    const auto add = [&](std::size_t begin, std::size_t end, Colour colour) {
        if (begin == end)
            return;
        runs.push_back({text.text.substr(begin, end - begin), format});
        runs.back().format.colour = colour;
    };
    std::size_t done = 0;
    for (const auto& run : text.runs) {
        add(done, run.begin, format.colour);
        add(run.begin, run.end, run.colour.value_or(format.colour));
        done = run.end;
    }
    add(done, text.text.size(), format.colour);
    return runs;
}

std::unique_ptr<Effect> outline(float fontSize)
{
    constexpr float Solid = 12;
    return glow(0, 1, std::max(0.5f, fontSize / 24), Solid);
}
