#include "kit/loading_screen.h"
#include "core/texts.h"
#include "display/filters.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/backdrops.h"
#include "kit/measures.h"
#include "kit/page_frame.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include <cmath>

namespace {
constexpr float BAR = 63; // its height
}

LoadingScreen::LoadingScreen(Resources& resources, Covers covers)
    : Popup(resources)
    , m_hasBar(covers == Covers::Centre && resources.app.form == FormFactor::Web)
    , m_size(resources.stage.stageSize())
{
    if (!m_hasBar)
        return;
    const PageFrame frame(resources);
    m_top = std::floor(frame.header);
    m_size = {PageFrame::COLUMN, m_size.height - m_top - frame.footer - BAR};
}

void LoadingScreen::build()
{
    Popup::build();
    setLayoutWidth(m_size.width);
    if (m_hasBar)
        add(loadingBackground(m_resources, m_size)).setY(m_top);
    else
        coverStage(m_resources, *this);
    m_contents = &add<Node>();
    m_contents->setY(m_top);
    if (m_hasBar)
        addBar();
    addAnimation();
}

void LoadingScreen::addBar()
{
    const float space = (m_size.width - loadingColumn(m_resources)) / 2;
    auto& bar = m_contents->add<Node>();
    bar.setY(m_size.height);
    auto& plate = bar.add(panel(m_resources, Art::LOADING_SCREEN_WEB_BAR, 10));
    plate.setSize(m_size.width, BAR);
    plate.setEffect(dropShadow(10, STRAIGHT_DOWN, 0, 1, 5));
    auto& logo = bar.add(picture(m_resources, Art::LOADING_SCREEN_LOGO));
    logo.setPosition(2 * PADDING, roundHalfUp((BAR - logo.height()) / 2));
    auto& text = bar.add<TextBox>(m_resources, Size{m_size.width - 2 * space, BAR},
        boldText(12, m_resources.skin.colour("LoadingScreenWebFooter")), m_resources.texts.get(GeneralUIMessage::LOADING_FOOTER),
        TextBox::Lines::Wrapped);
    text.setX(space);
}

void LoadingScreen::addAnimation()
{
    auto frames = m_resources.assets.textures(Art::LOADING_PREFIX);
    if (frames.empty())
        return;
    m_animation = &m_contents->add<FrameAnimation>(std::move(frames), FRAMES_PER_SECOND);
    // The animation stands on the lower edge of the contents or, in a page, in the middle of the bar below them.
    const float height = m_animation->height(), overhang = m_hasBar ? BAR / 2 + height / 2 : 0;
    m_animation->setPosition(roundHalfUp((m_size.width + usableWidth(m_resources)) / 2 - m_animation->width()),
        roundHalfUp(m_size.height + overhang - height));
}

TextBox& LoadingScreen::addLoadingText()
{
    constexpr float Height = 30;
    auto& text = m_contents->add<TextBox>(
        m_resources, Size{columnWidth(), Height}, plainText(14), m_resources.texts.get(GeneralUIMessage::LOADING));
    text.setPosition(roundHalfUp((m_size.width - columnWidth()) / 2), m_size.height - 2 * PADDING - Height);
    return text;
}

float LoadingScreen::columnWidth() const
{
    return m_hasBar ? usableWidth(m_resources) - 10 * PADDING : loadingColumn(m_resources);
}
