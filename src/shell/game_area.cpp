#include "shell/game_area.h"
#include "display/stage.h"
#include "kit/page_frame.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "page/art_names.h"
#include <cmath>

void GameArea::build()
{
    auto& stage = m_resources.stage;
    const auto centre = [this, &stage] { setX(roundHalfUp((stage.stageSize().width - screenWidth(m_resources)) / 2)); };
    stage.on(RESIZE, lifetime(), centre);
    centre();
    m_lines = &add<Node>();
    m_lines->setTouchable(false);
    m_lines->setVisible(false);
    if (m_resources.app.form != FormFactor::Web)
        return;
    const float top = std::floor(PageFrame(m_resources).header);
    for (const bool isLeft : {true, false}) {
        auto& line = m_lines->add(panel(m_resources, Art::WEB_SIDE_OUTLINE, Insets{0, 1, 0, 1}));
        line.setPosition(isLeft ? -line.width() : PageFrame::COLUMN, top);
        line.setHeight(stage.stageSize().height - top); // in a page, only the width of the stage changes
    }
}
