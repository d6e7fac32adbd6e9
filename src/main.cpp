#include "core/log_target.h"
#include "display/images.h"
#include "display/renderer.h"
#include "display/stage.h"
#include "platform/platform.h"

namespace {
// Until there is a lobby: a card on the felt, which turns over when it is tapped.
class App final : public Frames {
public:
    explicit App(Platform& platform)
        : m_stage(platform.window(), m_renderer)
    {
        m_stage.setStageSize({960, 640});
        m_stage.setBackground(0x0B5A2B);
        auto& card = m_stage.add<Box>(180.f, 252.f, Back);
        card.setPosition(390, 194);
        card.on(TOUCH, card.lifetime(), [this, &card](const TouchEvent& event) {
            if (event.find(TouchPhase::Began))
                card.setColour((m_faceUp = !m_faceUp) ? Face : Back);
        });
    }
    bool advance(double seconds) override { return m_stage.advance(seconds); }
    bool isMoving() const override { return m_stage.isMoving(); }
    void draw() override { m_stage.draw(); }

private:
    static constexpr Colour Back = 0x8C1C2E, Face = 0xFFFFFF;
    Renderer m_renderer;
    Stage m_stage;
    bool m_faceUp = false;
};
}

int main(int count, char** arguments)
{
    // In a page main() returns while the game goes on, so nothing here may be local.
    static ConsoleLog console;
    static const auto platform = makePlatform({{arguments + 1, arguments + count}});
    if (!platform)
        return 1;
    static App app(*platform);
    platform->run(app);
    return 0;
}
