#include "lobby/sorting_control.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/screens.h"
#include "kit/text_formats.h"
#include "lobby/art_names.h"
#include "lobby/text_keys.h"

void SortingControl::build()
{
    constexpr float FontSize = 24;
    for (const auto order : {LobbyGames::Order::ByLevel, LobbyGames::Order::ByName}) {
        const auto text = order == LobbyGames::Order::ByLevel ? LobbyMessage::SORT_LEVEL : LobbyMessage::SORT_ALPHABETIC;
        auto& word = add<Label>(
            m_resources.fonts, boldText(FontSize, m_resources.skin.colour("LobbyGamesSort")), m_resources.texts.get(text));
        word.on(RESIZE, lifetime(), [this] { invalidate(); });
        m_words[std::size_t(order)] = &word;
    }
    m_arrow = &add<ClickButton>(m_resources);
    m_arrow->setPicture(Art::LOBBY_SORT_ARROW);
    m_arrow->setTouchable(false);
    m_arrow->on(TRIGGERED, lifetime(), [this] {
        using Order = LobbyGames::Order;
        m_games.setOrder(m_games.order() == Order::ByLevel ? Order::ByName : Order::ByLevel);
        showOrder();
    });
    on(TOUCH, lifetime(), [this](const TouchEvent& event) { m_arrow->shareTouch(event, *this); });
    setHandCursor(true);
    m_resources.screens.on(Screens::SORT_CHANGE, lifetime(), [this] { showOrder(); });
    showOrder();
    validate();
}

void SortingControl::showOrder()
{
    for (std::size_t i = 0; i < m_words.size(); ++i)
        m_words[i]->setVisible(i == std::size_t(m_games.order()));
}

void SortingControl::measure()
{
    const float widest = std::ceil(std::max(m_words[0]->width(), m_words[1]->width()));
    m_size = {widest + PADDING + m_arrow->width(), std::max(m_arrow->height(), m_words[0]->height())};
    for (auto* word : m_words)
        word->setPosition(roundHalfUp((widest - word->width()) / 2), roundHalfUp((m_size.height - word->height()) / 2));
    m_arrow->setPosition(widest + PADDING, roundHalfUp((m_size.height - m_arrow->height()) / 2));
}
