#include "shell/page_stage.h"
#include "core/app_events.h"
#include "display/images.h"
#include "display/stage.h"
#include "kit/page_frame.h"
#include "kit/popup_queue.h"
#include "kit/screens.h"
#include "shell/screen_form.h"

namespace {
class Cover final : public Node {
    void build() override
    {
        auto& box = add<Box>(1, 1, Colour{0}, 0.5f);
        on(ADDED_TO_STAGE, lifetime(), [this, &box] {
            const auto fill = [this, &box] { box.setSize(stage()->stageSize().width, stage()->stageSize().height); };
            stage()->on(RESIZE, lifetime(), fill);
            fill();
        });
    }
};
}

PageStage::PageStage(Resources& resources, HostPage& page)
    : m_resources(resources)
    , m_page(page)
{
    resources.stage.window().on(WINDOW_RESIZE, m_lifetime, [this] {
        if (!m_cover)
            fit();
    });
    page.on(HostPage::FULL_SCREEN, m_lifetime, [this] {
        m_log.info("onFullscreenChange: {state}", {{"state", m_page.fillsScreen()}});
        m_cover.close();
        fit();
    });
    if (page.canFillScreen())
        resources.screens.on(Screens::FULL_SCREEN, m_lifetime, [this](bool fill) { fillScreen(fill); });
}

void PageStage::fit()
{
    auto& stage = m_resources.stage;
    if (m_page.fillsScreen())
        stage.setStageSize(stage.stageSize(), gameColumn(m_resources));
    else
        stage.setStageSize(pageStage(stage.window().size()));
}

void PageStage::fillScreen(bool fill)
{
    if (fill == m_page.fillsScreen())
        return;
    m_cover.close();
    if (fill)
        m_cover = m_resources.popups.openNext(Node::make<Cover>());
    m_page.fillScreen(fill);
}
