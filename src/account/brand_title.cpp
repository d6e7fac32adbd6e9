#include "account/brand_title.h"
#include "account/art_names.h"
#include "display/label.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include <sstream>

void BrandTitle::build()
{
    std::string sides[2]; // before and behind the logo
    int side = 0;
    std::istringstream words(m_text);
    for (std::string word; words >> word;) {
        if (side == 0 && word.starts_with("\\v"))
            side = 1;
        else
            sides[side] += (sides[side].empty() ? "" : " ") + word;
    }
    const auto place = [this](Node& part) {
        part.setX(m_size.width + (m_size.width > 0 ? 2 * PADDING : 0));
        m_size.width = part.x() + part.width();
    };
    const auto addText = [&](const std::string& text) {
        if (text.empty())
            return;
        auto& label = add<Label>(m_resources.fonts, boldText(m_style.titleSize, m_style.titleColour, Align::Left), text);
        label.validate();
        place(label);
        m_size.height = label.height();
    };
    addText(sides[0]);
    auto& logo = add(picture(m_resources, Art::LOGIN_ICON_NOLVAR_TEXT));
    place(logo);
    addText(sides[1]);
    if (m_size.height == 0)
        m_size.height = logo.height();
    logo.setY(roundHalfUp((m_size.height - logo.height()) / 2));
}
