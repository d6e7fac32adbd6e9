#include "poker/footer/speed_button.h"
#include "core/app_events.h"
#include "link/transaction_handler.h"
#include "messages/casino/requests.h"
#include "model/model.h"
#include "poker/table_art_names.h"
#include "poker/table_sounds.h"

SpeedButton::SpeedButton(const TableLook& look)
    : ClickButton(look.resources, TableSound::CHANGE_SPEED)
    , m_look(look)
{
}

void SpeedButton::build()
{
    ClickButton::build();
    setPanel(TableArt::BUTTON_SPEED);
    auto arrows = make<Node>();
    float x = 0;
    for (auto& arrow : m_arrows) {
        arrow = {&arrows->add(picture(m_resources, TableArt::BUTTON_SPEED_ARROW_UNLIT)),
            &arrows->add(picture(m_resources, TableArt::BUTTON_SPEED_ARROW_LIT))};
        for (auto* look : arrow)
            look->setX(x);
        x += roundHalfUp(arrow[0]->width());
    }
    setIcon(Look::Up, std::move(arrows));
    on(TRIGGERED, lifetime(), [this] { change(); });
    m_resources.model.player.on(AppEvent::PLAYER_RECONNECT, lifetime(), [this] { show(); }); // as chosen on another device
    show();
}

void SpeedButton::show()
{
    const int speed = int(m_look.choices().speed);
    const int lit = speed >= 0 && speed < 3 ? speed + 1 : 3; // the server may send a speed that is not known here
    for (int i = 0; i < 3; ++i) {
        const auto& arrow = m_arrows[std::size_t(i)];
        arrow[0]->setVisible(i >= lit);
        arrow[1]->setVisible(i < lit);
    }
}

void SpeedButton::change()
{
    auto& speed = m_look.choices().speed;
    speed = speed == VPPlaySpeed::Fast ? VPPlaySpeed::Turbo
        : speed == VPPlaySpeed::Turbo  ? VPPlaySpeed::Normal
                                       : VPPlaySpeed::Fast;
    Logger("Footer").info("Sending UpdateConfigurationRequest, updating speed to: {speed}", {{"speed", int(speed)}});
    m_resources.server.send(UpdateConfigurationRequest{.speed = speed});
    show();
}
