#include "shell/centre.h"
#include "core/app_events.h"
#include "kit/backdrops.h"
#include "shell/lobby.h"

void Centre::build()
{
    add(lobbyBackground(m_resources));
    add<Lobby>(m_resources);
    m_header = &add<Header>(m_resources);
    m_header->offer(false, true);
    m_header->on(AppEvent::HEADER_MENU, lifetime(), [this] { dispatch(AppEvent::HEADER_MENU); });
}
