#include "kit/popup_style.h"
#include "assets/skin.h"
#include "display/stage.h"
#include "kit/page_frame.h"
#include <cmath>

PopupStyle::PopupStyle(const Resources& resources)
    : titleTop(resources.pick(15.f, 50.f, 8.f))
    , titleSize(resources.pick(36.f, 40.f, 22.f))
    , textSize(resources.pick(28.f, 32.f, 16.f))
    , boldTitle(resources.pick(true, true, false))
    , contentsTop(resources.pick(80.f, 140.f, 75.f))
    , closeInset(resources.pick(10.f, 10.f, -2.f))
    , hasStripes(resources.skin.isOn("PopupTitleStripeOnStandard", false))
    , stripe(resources.pick(52.f, 63.f, 45.f))
    , titleColour(resources.skin.colour("PopupTitle"))
    , highlight(resources.skin.colour("PopupHighlight"))
    , border(float(resources.skin.numberForForm("PopupBorderDefault")))
    , footer(float(resources.skin.numberForForm("PopupBorderBottom")))
    , decoration(float(resources.skin.numberForForm("PopupBorderDecorationSize")))
    , hasFooter(footer > 0)
    , footerMiddle(float(resources.skin.numberForForm("PopupBorderBottomCenter")))
    , buttonWidth(std::floor(
          resources.app.form == FormFactor::Web ? usableWidth(resources) / 6 : std::min(usableWidth(resources) / 3, 320.f)))
    , buttonHeight(resources.pick(40.f, 50.f, 27.f))
{
    if (!hasFooter)
        footer = 35;
    if (footerMiddle == 0)
        footerMiddle = footer / 2;
}

float middleTop(const Resources& resources, float height)
{
    const auto stage = resources.stage.stageSize();
    const auto free = resources.app.form == FormFactor::Web ? gameColumn(resources) : Rectangle{0, 0, stage.width, stage.height};
    return std::max(0.f, std::floor(std::floor(free.y + free.height / 2) - height / 2));
}

float screenWidth(const Resources& resources)
{
    const float stage = resources.stage.stageSize().width;
    return resources.pick(stage, stage, PageFrame::COLUMN);
}

float usableWidth(const Resources& resources)
{
    const float stage = resources.stage.stageSize().width;
    return resources.pick(stage, std::min(stage, 1024.f), 740.f);
}

float hairline(const Resources& resources)
{
    return resources.stage.viewport().width < resources.stage.stageSize().width ? 2 : 1;
}
