#include "lobby/slots_button.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/screens.h"
#include "kit/text_formats.h"
#include "lobby/art_names.h"
#include "lobby/collect_box.h"
#include "lobby/text_keys.h"
#include <cmath>

std::unique_ptr<ClickButton> slotsButton(Resources& resources)
{
    const Size size = CollectBox::size(resources);
    auto button = Node::make<ClickButton>(resources);
    button->setPanel(Art::BUTTON_SLOTS);
    auto& icon = button->setIcon(Look::Up, picture(resources, Art::LOBBY_ICON_SLOTS));
    icon.setPosition(PADDING, roundHalfUp((size.height - icon.height()) / 2));
    button->setLayout({.left = std::ceil(1.5f * PADDING + icon.width()), .right = PADDING, .icon = IconPlace::Free});
    button->setText(boldText(12, resources.skin.colour("LobbyToSlots")), resources.texts.get(LobbyMessage::SWITCH_TO_SLOTS));
    button->setSize(size.width, size.height);
    button->on(TRIGGERED, button->lifetime(), [&resources] { resources.screens.dispatch(Screens::SLOTS); });
    return button;
}
