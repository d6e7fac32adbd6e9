#pragma once
#include "core/texts.h"
#include "display/filters.h"
#include "display/text_layout.h"

// The game's two weights of text: white and centred, unless a screen says otherwise.
TextFormat plainText(float size, Colour colour = 0xFFFFFF, Align align = Align::Center);
TextFormat boldText(float size, Colour colour = 0xFFFFFF, Align align = Align::Center);

// A text whose parts have colours of their own, for a RichText.
std::vector<TextRun> textRuns(const FormattedText& text, const TextFormat& format);

// A black line round the letters, for texts that stand on pictures.
std::unique_ptr<Effect> outline(float fontSize);
