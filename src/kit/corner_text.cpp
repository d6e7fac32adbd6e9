#include "kit/corner_text.h"
#include "assets/skin.h"
#include "kit/measures.h"
#include "kit/text_formats.h"

Label& addCornerText(Resources& resources, Node& screen, Size size, std::string text)
{
    const auto colour = resources.skin.colour("ContactUsVersion");
    auto& label = screen.add<Label>(
        resources.fonts, resources.pick(boldText(16, colour), boldText(16, colour), plainText(9, colour)), std::move(text));
    label.validate();
    label.setPosition(roundHalfUp(size.width - PADDING - label.width()), roundHalfUp(size.height - PADDING - label.height()));
    return label;
}
