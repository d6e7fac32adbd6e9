#include "poker/footer/footer_style.h"
#include "core/texts.h"
#include "display/filters.h"
#include "kit/text_formats.h"

void colourLetters(TextBox& box, Colour colour)
{
    box.label().setColour(colour);
    box.setEffect(colour ? outline(box.label().format().size) : nullptr);
}

void castShadow(const TableLook& look, Node& part)
{
    const float size = look.resources.pick(10.f, 10.f, 5.f);
    part.setEffect(dropShadow(size, STRAIGHT_DOWN, 0, 1, roundHalfUp(0.75f * size)));
}

std::unique_ptr<TextBox> footerCaption(const TableLook& look, Size part, std::string_view text)
{
    auto& resources = look.resources;
    const float fontSize = resources.pick(18.f, 18.f, 10.f), space = resources.pick(10.f, 10.f, 5.f);
    auto caption
        = Node::make<TextBox>(resources, Size{part.width, fontSize + space}, plainText(fontSize), resources.texts.get(text));
    caption->setTouchable(false);
    caption->setVerticalAlign(VerticalAlign::Bottom);
    caption->setY(roundHalfUp(part.height));
    return caption;
}
