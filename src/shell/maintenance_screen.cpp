#include "shell/maintenance_screen.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/backdrops.h"
#include "kit/corner_text.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "shell/art_names.h"
#include <cmath>

MaintenanceScreen::MaintenanceScreen(Resources& resources, MaintenanceText text, std::function<void()> action)
    : Question(resources, {.text = text.text},
        Answers{{.text = text.button, .act = std::move(action), .isBack = true, .staysOpen = true}},
        {.window = resources.stage.stageSize()})
    , m_texts(std::move(text))
{
}

void MaintenanceScreen::build()
{
    Question::build();
    coverStage(m_resources, background());
    auto& logo = contents().add(picture(m_resources, Art::VTC_LOGO));
    logo.setPosition(roundHalfUp((size().width - logo.width()) / 2), style().titleTop);

    Label* title = nullptr;
    if (!m_texts.title.empty())
        title = &contents().add<Label>(
            m_resources.fonts, boldText(style().titleSize, style().highlight, Align::Left), m_texts.title);
    // If the page is higher than the window of the browser, only its upper half is visible at first.
    const float visibleHeight = m_resources.pick(1.f, 1.f, 0.5f) * size().height;
    if (auto* again = button(0))
        again->setY(again->y() - size().height + visibleHeight);
    placeTexts(title, visibleHeight);

    if (!m_texts.corner.empty())
        addCornerText(m_resources, contents(), size(), m_texts.corner);
}

// Title and text stand together in the middle, with an icon beside the title.
void MaintenanceScreen::placeTexts(Label* title, float height)
{
    Node* icon = title && m_resources.assets.findTexture(Art::SERVER_DOWN_ICON)
        ? &contents().add(picture(m_resources, Art::SERVER_DOWN_ICON))
        : nullptr;
    float rowHeight = 0, textHeight = 0;
    if (title) {
        const float iconWidth = icon ? icon->width() + PADDING : 0;
        title->setMaxWidth(textWidth() - iconWidth);
        title->validate();
        rowHeight = std::max(title->height(), icon ? icon->height() : 0);
        const float left = roundHalfUp((size().width - iconWidth - title->width()) / 2);
        if (icon)
            icon->setX(left);
        title->setX(left + iconWidth);
    }
    if (text()) { // the column keeps the text away from the ornaments at the left edge
        const float column = loadingColumn(m_resources);
        text()->setWidth(column);
        text()->setX(roundHalfUp((size().width - column) / 2));
        text()->validate();
        textHeight = std::ceil(text()->label().height());
    }
    const float gap = title && text() ? 3 * PADDING : 0;
    const float top = (height - rowHeight - gap - textHeight) / 2;
    if (title)
        title->setY(roundHalfUp(top + (rowHeight - title->height()) / 2));
    if (icon)
        icon->setY(roundHalfUp(top + (rowHeight - icon->height()) / 2));
    if (text()) {
        text()->setHeight(textHeight);
        text()->setY(roundHalfUp(top + rowHeight + gap));
    }
}
