#include "kit/loading_screen.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/backdrops.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"

void LoadingScreen::build()
{
    Popup::build();
    add(loadingBackground(m_resources, size())).setY(m_header);
    m_contents = &add<Node>();
    m_contents->setY(m_header);
    if (auto frames = m_resources.assets.textures(Art::LOADING_PREFIX); !frames.empty()) {
        m_animation = &m_contents->add<FrameAnimation>(std::move(frames), FRAMES_PER_SECOND);
        m_animation->setPosition(roundHalfUp((size().width + usableWidth(m_resources)) / 2 - m_animation->width()),
            roundHalfUp(size().height - m_animation->height()));
    }
}

Size LoadingScreen::size() const
{
    const auto stage = m_resources.stage.stageSize();
    return {stage.width, stage.height - m_header - m_footer};
}

float LoadingScreen::columnWidth() const
{
    return loadingColumn(m_resources);
}
