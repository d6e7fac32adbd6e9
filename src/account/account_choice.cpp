#include "account/account_choice.h"
#include "account/art_names.h"
#include "account/text_keys.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/option_list.h"
#include "kit/popup_queue.h"
#include "kit/question.h"

namespace {
// The picture of the chosen account becomes smaller, to fit into the tile's glowing frame.
class AccountTile final : public OptionTile {
public:
    using OptionTile::OptionTile;
    void setSelected(bool selected) override
    {
        m_isSelected = selected;
        OptionTile::setSelected(selected);
        invalidate();
    }

private:
    void measure() override
    {
        m_picture->setScale(1);
        OptionTile::measure();
        if (m_isSelected) {
            m_picture->setScale(0.8f);
            m_picture->setX(roundHalfUp((m_size.width - m_picture->width()) / 2));
        }
    }
    bool m_isSelected = false;
};

class AccountTiles final : public OptionList {
public:
    using OptionList::OptionList;

private:
    std::unique_ptr<ListItem> makeTile() override { return make<AccountTile>(m_resources, m_options); }
};
}

AccountChoice::AccountChoice(Resources& resources, Reason reason, bool hasSocialNetwork)
    : BandPopup(resources,
        resources.texts.get(reason == Reason::First ? LoginMessage::LOGIN_TITLE_FIRST : LoginMessage::LOGIN_TITLE),
        reason == Reason::First ? PopupSetup{.closing = PopupSetup::Closing::None} : PopupSetup{.sound = AppSound::TO_MENU})
    , m_hasSocialNetwork(hasSocialNetwork)
{
}

void AccountChoice::build()
{
    BandPopup::build();
    const auto& texts = m_resources.texts;
    std::vector<Option> options;
    std::vector<std::string_view> kinds;
    const auto addKind = [&](std::string_view kind, std::string_view name, std::string_view art) {
        options.push_back({texts.get(LoginMessage::LOGIN_LOGIN) + "\n" + texts.get(name), m_resources.assets.texture(art)});
        kinds.push_back(kind);
    };
    if (m_hasSocialNetwork)
        addKind(AuthenticationType::FACEBOOK, LoginMessage::LOGIN_FACEBOOK, Art::LOGIN_ICON_FACEBOOK);
    const auto nolvarTile = kinds.size();
    addKind(AuthenticationType::NOLVAR, LoginMessage::LOGIN_NOLVAR, Art::LOGIN_ICON_NOLVAR);
    addKind(AuthenticationType::GUEST, LoginMessage::LOGIN_GUEST, Art::LOGIN_ICON_GUEST);

    auto& tiles = contents().add<AccountTiles>(m_resources, std::move(options));
    tiles.setSize(band().width(), band().height());
    tiles.setY(band().y());
    auto& list = tiles.list();
    list.on(CHANGE, lifetime(), [this, &list, kinds] {
        if (list.selected() >= 0)
            dispatch(CHOSEN, kinds[std::size_t(list.selected())]);
    });
    tiles.validate();
    if (const auto* tile = list.tile(nolvarTile))
        addSignUpLink(*tile);
}

void AccountChoice::addSignUpLink(const Node& tile)
{
    const auto place = tile.bounds(contents());
    auto format = boldText(20, m_resources.skin.colour("AccountCreateNolvar"));
    auto& link = contents().add(
        linkButton(m_resources, m_resources.texts.get(LoginMessage::LOGIN_NOLVAR_CREATE), std::move(format), place.width));
    link.validate();
    link.setPosition(roundHalfUp(place.x + (place.width - link.width()) / 2), place.bottom() + PADDING);
    link.on(TRIGGERED, lifetime(), [this] { dispatch(SIGN_UP); });
}

// Stays open: nobody plays on without an account, and the player is told so.
void AccountChoice::close()
{
    const auto& texts = m_resources.texts;
    m_resources.popups.openNext(make<Question>(m_resources,
        NoticeText{.title = texts.get(LoginMessage::LOGIN_CLOSE_TITLE), .text = texts.get(LoginMessage::LOGIN_CLOSE_TEXT)},
        Answers{{.text = texts.get(LoginMessage::LOGIN_CLOSE_BUTTON), .isBack = true}}));
}
