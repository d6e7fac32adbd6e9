#include "poker/options/theme_page.h"
#include "controls/scroll_bar.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/popup_queue.h"
#include "kit/text_keys.h"
#include "kit/windows.h"
#include "link/transaction_handler.h"
#include "messages/casino/events.h"
#include "messages/casino/requests.h"
#include "poker/options/apply_theme_question.h"
#include "poker/options/theme_tile.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"

ThemePage::ThemePage(Resources& resources, const TableFiles& files, std::function<void()> chosen)
    : OptionList(resources, {}, " ") // refresh() replaces this subtitle
    , m_themes(resources, files)
    , m_current(files.wanted().theme == files.theme() ? m_themes.indexOf(files.theme()) : -1)
    , m_chosen(std::move(chosen))
{
    for (const auto& theme : m_themes.all())
        m_options.push_back({theme.name, m_themes.picture(theme.id)});
}

void ThemePage::build()
{
    OptionList::build();
    list().selectSilently(m_current);
    list().on(CHANGE, lifetime(), [this] { ask(list().selected()); });
    on(ADDED_TO_STAGE, lifetime(), [this] {
        validate(); // before this, the list has no width
        if (m_current >= 0)
            list().reveal(std::size_t(m_current));
    });
    const auto news = [this] { refresh(); };
    m_resources.server.on(RECEIVED<NotificationEvent>, lifetime(), [this] {
        if (!m_touches) // else the reply refreshes all at once
            refresh();
    });
    m_resources.server.on(RECEIVED<VpSkinUnlockedEvent>, lifetime(), news);
    m_resources.model.player.on(AppEvent::PLAYER_RECONNECT, lifetime(), news);
    on(REMOVED_FROM_STAGE, lifetime(), [this] { m_question.close(); });
    refresh();
}

std::unique_ptr<ListItem> ThemePage::makeTile()
{
    return make<ThemeTile>(m_resources, m_options, m_themes, [this](int theme) { unlock(theme); });
}

// In a web page the themes stand in rows, with a bar to scroll them by.
std::unique_ptr<List> ThemePage::makeList()
{
    if (m_resources.app.form != FormFactor::Web)
        return OptionList::makeList();
    const auto rows = [](std::span<Rectangle> tiles, Size view, float position) {
        const auto [width, height] = TiledRowsLayout{PADDING, PADDING}(tiles, view, position);
        return Size{width, height + 6}; // the badge of a locked theme reaches below its tile
    };
    auto list = make<List>(Axis::Vertical, rows, [this] { return makeTile(); });
    list->add<ScrollBar>(
        list->scroller(), panel(m_resources, TableArt::OPTIONS_SCROLLBAR_THUMB, Insets{0, 5, 0, 5}), BarShows::Always);
    return list;
}

void ThemePage::measure()
{
    OptionList::measure();
    if (m_resources.app.form != FormFactor::Web)
        return;
    m_subtitle->validate();
    const float top = roundHalfUp(m_subtitle->y() + m_subtitle->height() + PADDING);
    list().setPosition(PADDING, top);
    list().setSize(m_size.width - 2 * PADDING, m_size.height - PADDING - top);
}

void ThemePage::refresh()
{
    m_subtitle->setText(subtitle());
    list().refresh();
}

std::string ThemePage::subtitle() const
{
    const auto& texts = m_resources.texts;
    if (!m_themes.hasLocked())
        return texts.get(GameOptionMessage::SKIN_SUBTITLE_ALLUNLOCKED);
    if (const auto unlocks = m_themes.unlocks(); unlocks > 0)
        return texts.get(GameOptionMessage::SKIN_UNLOCKS_SUBTITLE, {{std::string(Placeholder::THEMES), std::to_string(unlocks)}});
    return texts.get(
        GameOptionMessage::SKIN_SUBTITLE, {{std::string(Placeholder::GAME_LEVEL), std::to_string(m_themes.nextUnlockLevel())}});
}

void ThemePage::ask(int index)
{
    const auto& theme = m_themes.all()[std::size_t(index)];
    m_question = m_resources.windows.open(make<ApplyThemeQuestion>(m_resources, theme, m_themes.picture(theme.id),
        lifetime().bind([this] { list().selectSilently(m_current); }), lifetime().bind([this, id = theme.id] {
            m_resources.settings.set(Setting::POKER_SKIN_ID, id);
            m_chosen();
        })));
}

void ThemePage::unlock(int theme)
{
    const auto gift = m_themes.giftNotification();
    if (gift.empty() || m_touches)
        return;
    m_log.info("Unlock skin: {skin}", {{"skin", theme}});
    m_touches = m_resources.stage.holdTouches();
    m_resources.server.send(
        RedeemRewardRequest{.notification = gift, .vpSkin = theme}, lifetime(), [this, theme](const RedeemRewardResponse& reply) {
            m_log.info("onRedeemRewardResponse: {success}", {{"success", reply.isSuccess}});
            m_touches.reset();
            refresh();
            // A lost connection can make a request go out twice. The first has then unlocked the theme, and the second fails.
            // Despite the name of its key, the text speaks of a bonus, not of credits.
            if (reply.isRefused() && !m_themes.isOwned(theme))
                m_resources.popups.open(failureNotice(m_resources, LobbyMessage::ERROR_COLLECT_CREDITS));
        });
}
