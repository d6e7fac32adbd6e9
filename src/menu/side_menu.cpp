#include "menu/side_menu.h"
#include "controls/scroll_bar.h"
#include "core/app_events.h"
#include "core/text.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/screens.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"
#include "model/model.h"
#include "services/identity.h"

namespace {
class SideMenuRow final : public ListItem {
public:
    SideMenuRow(Resources& resources, const std::vector<SideMenu::Entry>& entries)
        : m_resources(resources)
        , m_entries(entries)
    {
    }
    void show(std::size_t index) override
    {
        m_index = index;
        const auto& entry = m_entries[index];
        m_icon->setTexture(m_resources.assets.texture(entry.icon));
        m_icon->setPosition(roundHalfUp(m_sizes.iconMiddle - m_icon->width() / 2), middle(*m_icon));
        m_mark->setVisible(entry.leavesApp);
        m_label->setWidth(entry.leavesApp ? m_mark->x() - PADDING - m_sizes.textLeft : m_sizes.textWidth);
        m_label->setText(entry.label);
    }
    bool tapped() override
    {
        const auto choose = m_entries[m_index].choose; // a copy, since the list may change before the call returns
        choose();
        return false;
    }

private:
    void build() override
    {
        m_size = {m_sizes.width, m_sizes.entryHeight};
        add(menuLine(m_sizes, m_size.height - m_sizes.line));
        m_icon = &add<Image>(nullptr);
        m_mark = &add(picture(m_resources, Art::MENU_ICON_EXTERNAL_LINK));
        m_mark->setPosition(m_size.width - PADDING - m_mark->width(), middle(*m_mark));
        m_label = &add<TextBox>(m_resources, Size{m_sizes.textWidth, m_size.height},
            boldText(m_sizes.fontSize, 0xFFFFFF, Align::Left), "", TextBox::Lines::Wrapped);
        m_label->setX(m_sizes.textLeft);
    }
    Rectangle lightPlace() const override { return {m_sizes.edge, 0, m_size.width - m_sizes.edge, m_size.height - m_sizes.line}; }
    float middle(const Node& node) const { return roundHalfUp((m_size.height - node.height()) / 2); }

    Resources& m_resources;
    const std::vector<SideMenu::Entry>& m_entries;
    const MenuMeasures m_sizes{m_resources};
    std::size_t m_index = 0;
    Image *m_icon = nullptr, *m_mark = nullptr;
    TextBox* m_label = nullptr;
};
}

void SideMenu::build()
{
    const MenuMeasures sizes(m_resources);
    m_size = {sizes.width, sizes.stage.height};
    add(panel(m_resources, Art::MENU_BACKGROUND, Insets{15, 10, 10, 10})).setSize(m_size.width, m_size.height);

    const float top = sizes.accountHeight + sizes.line, bottom = sizes.stage.height - sizes.rateHeight;
    m_list = &add<List>(Axis::Vertical, ColumnLayout{}, [this] { return make<SideMenuRow>(m_resources, m_entries); });
    m_list->setY(top);
    m_list->setSize(sizes.width, bottom - top);
    m_list->setSelection(Selection::None);
    m_list->add<ScrollBar>(m_list->scroller(), panel(m_resources, Art::MENU_SCROLLER, Insets{0, 10, 0, 10}),
        BarShows::Always); // only four entries are visible on a phone, and nothing else tells that there are more

    add<AccountSection>(m_resources);
    add<RateSection>(m_resources).setY(bottom);

    m_resources.model.player.on(AppEvent::PLAYER_RECONNECT, lifetime(), [this] { listEntries(); });
    m_resources.screens.on(Screens::ALLOW_HOME, lifetime(), [this](bool allowed) {
        if (std::exchange(m_isHomeEnabled, allowed) != allowed)
            listEntries();
    });
    listEntries();
}

template <class Data>
void SideMenu::addEntry(std::string icon, std::string_view label, EventType<Data> event, Data data, bool leavesApp)
{
    const auto& texts = m_resources.texts;
    // An entry that leaves the app has the name of another app as its label.
    m_entries.push_back({std::move(icon), upperCase(texts.get(label), leavesApp ? BRAND_LETTERS : texts.language()),
        [this, event, data = std::move(data)] { m_resources.screens.dispatch(event, data); }, leavesApp});
}

void SideMenu::listEntries()
{
    const std::string& edition = m_resources.app.edition;
    const auto toSlots = [this](const std::string& id) {
        addEntry(std::string(Art::MENU_ICON_SLOTS_PREFIX).append(id), CasinoMessage::switchToSlots(id), Screens::SWITCH_TO_SLOTS,
            id, true);
    };
    m_entries.clear();
    if (m_inGame && m_isHomeEnabled)
        addEntry(std::string(Art::MENU_ICON_HOME), MenuMessage::HOME, Screens::HOME);
    addEntry(std::string(Art::MENU_ICON_PLAYERCARD), MenuMessage::PLAYER_CARD, Screens::PLAYER_CARD);
    if (m_inGame)
        addEntry(std::string(Art::MENU_ICON_GAMEOPTIONS), MenuMessage::GAME_OPTIONS, Screens::OPTIONS);
    addEntry(std::string(Art::MENU_ICON_SETTINGS), MenuMessage::SETTINGS, Screens::SETTINGS);
    // A guest has an account of the same type, but no e-mail address and no password of his own.
    if (m_resources.model.player.accountTypeId == AccountTypeId::NOLVAR && !m_resources.identity.email.empty())
        addEntry(std::string(Art::MENU_ICON_PASSWORD), MenuMessage::CHANGE_PASSWORD, Screens::CHANGE_PASSWORD);
    addEntry(std::string(Art::MENU_ICON_HELP), MenuMessage::HELP, Screens::HELP);
    toSlots(edition);
    for (const auto id : Edition::ALL)
        if (id != edition)
            toSlots(std::string(id));
    for (const auto id : Edition::ALL)
        if (id != edition)
            addEntry(std::string(Art::MENU_ICON_CASINO_PREFIX).append(id), CasinoMessage::switchTo(id), Screens::SWITCH_CASINO,
                std::string(id), true);
    m_list->setCount(m_entries.size());
    m_resources.stage.ignorePresses(*m_list); // the entries have moved below the finger
}

void SideMenu::setInGame(bool inGame)
{
    if (std::exchange(m_inGame, inGame) == inGame)
        return;
    listEntries();
    m_list->scroller().setPosition(0);
}
