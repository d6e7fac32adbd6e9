#include "store/store_promo_popup.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/buttons.h"
#include "kit/form.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/text_box.h"
#include "store/art_names.h"
#include "store/store_button.h"
#include "store/text_keys.h"
#include <cmath>

// The places of things in the picture of the window. The shadow in it lies outside the window.
struct StorePromoPopup::Places {
    Size shadow;
    float border, titleHeight; // the title lies below the border
    Rectangle input;
    float frame, footer; // the footer lies above the frame, at the lower edge
    float closeInset; // from the upper right corner

    explicit Places(const Resources& resources)
        : shadow(resources.pick(Size{20, 30}, Size{24, 36}, Size{11, 17}))
        , border(resources.pick(10.f, 12.f, 8.f))
        , titleHeight(resources.pick(53.f, 63.f, 43.f))
        , input(resources.pick(Rectangle{36, 172, 452, 50}, Rectangle{44, 207, 550, 60}, Rectangle{28, 140, 372, 41}))
        , frame(resources.pick(5.f, 7.f, 3.f))
        , footer(resources.pick(55.f, 64.f, 40.f))
        , closeInset(resources.pick(0.f, 0.f, 4.f))
    {
    }
};

StorePromoPopup::StorePromoPopup(Resources& resources, const Catalogue& catalogue)
    : Popup(resources)
    , m_look(catalogue.promoCodePopUp)
    , m_theme(resources.assets.json(m_look.controlTheme.empty() ? catalogue.theme.controlTheme : m_look.controlTheme))
{
}

void StorePromoPopup::build()
{
    Popup::build();
    const auto stage = m_resources.stage.stageSize();
    add(popupShade(m_resources));

    const Places places(m_resources);
    const auto texture = m_resources.assets.findTexture(m_look.backgroundResource.value);
    const Size size = texture
        ? Size{texture->size.width - places.shadow.width, texture->size.height - places.shadow.height}
        : Size{places.input.width + 2 * places.input.x, places.input.bottom() + 3 * PADDING + places.footer + places.frame};
    auto& window = add<Node>();
    window.setPosition(roundHalfUp((stage.width - size.width) / 2), middleTop(m_resources, size.height));
    if (texture)
        window.add<Image>(texture);
    else
        window.add<Box>(size.width, size.height, 0x3F3027u);

    auto& close = setCloser(window.add(closeButton(m_resources)));
    close.setPosition(std::ceil(size.width - close.width() - places.closeInset), places.closeInset);
    addTexts(window, places, size.width - 2 * (close.width() + PADDING));

    constexpr float Edge = 10; // of the field's picture; it is never stretched
    // The outline is the same as in the forms for an account with Nolvar, the maker of the game.
    auto format = m_theme.font("promoPopupInput", Align::Center);
    format.bold = false; // what the player writes takes only size and colour from the theme
    auto& input = window.add(textField(m_resources, std::move(format), TextInputKind::Default, Art::STORE_INPUT_BG, Edge,
        m_resources.skin.colour("NolvarInputOutline")));
    input.setPadding({.left = PADDING, .right = PADDING});
    input.setPosition(places.input.x, places.input.y);
    input.setSize(places.input.width, places.input.height);

    auto& submit = window.add<StoreButton>(m_resources, m_look.submitButtonResource.value,
        m_theme.font("promoPopupSubmitButtonLabel", Align::Center), m_resources.texts.get(StoreMessage::BUTTON_SUBMIT));
    submit.validate();
    const bool hasFooter = PopupStyle(m_resources).hasFooter;
    const float below = hasFooter ? places.frame + (places.footer - submit.height()) / 2 : 2 * PADDING;
    submit.setPosition(roundHalfUp((size.width - submit.width()) / 2), roundHalfUp(size.height - below - submit.height()));
    submit.on(TRIGGERED, lifetime(), [this, &input] { dispatch(CODE, input.text()); });
    // Nobody has to be told what is wrong with an empty field.
    connectForm(submit, {{input, [&input] { return !input.text().empty(); }}}, [](const std::string&) {});
    input.on(ADDED_TO_STAGE, lifetime(), [&input] { input.focus(); }); // the player has come here to write
}

void StorePromoPopup::addTexts(Node& window, const Places& places, float titleWidth)
{
    const auto& input = places.input;
    const float middle = input.x + input.width / 2, top = places.border + places.titleHeight;
    const auto& texts = m_resources.texts;
    window
        .add<TextBox>(m_resources, Size{titleWidth, places.titleHeight}, m_theme.font("promoPopupTitle", Align::Center),
            texts.get(StoreMessage::PROMO_TITLE))
        .setPosition(roundHalfUp(middle - titleWidth / 2), places.border);
    window
        .add<TextBox>(m_resources, Size{input.width, input.y - top}, m_theme.font("promoPopupSubtitle", Align::Center),
            texts.get(StoreMessage::PROMO_SUBTITLE), TextBox::Lines::Wrapped)
        .setPosition(input.x, top);
}
