#include "page/language_list.h"
#include "core/languages.h"
#include "core/text.h"
#include "display/stage.h"
#include "page/page_buttons.h"
#include "platform/platform.h"
#include "services/browser/page_functions.h"

void LanguageList::build()
{
    constexpr float Width = 141;
    const auto& current = m_resources.languages.current();
    auto languages = m_resources.languages.supported();
    std::stable_partition(languages.begin(), languages.end(), [&](const Language& language) { return language.code == current; });
    if (languages.empty()) // the configuration may name none
        languages.push_back({.code = "en", .displayName = "English", .id = 1});
    m_size = {Width, SHARED_EDGE};
    for (const auto& language : languages) {
        auto& entry = add(menuTile(m_resources, upperCase(language.displayName, language.code)));
        entry.setSize(Width, MENU_ENTRY);
        entry.setY(m_size.height - SHARED_EDGE);
        m_size.height = entry.y() + MENU_ENTRY;
        const bool isCurrent = language.code == current;
        entry.setSelected(isCurrent);
        entry.setHandCursor(!isCurrent);
        if (!isCurrent)
            entry.on(TRIGGERED, lifetime(), [this, language] { choose(language); });
    }
}

// Waits a moment before the page goes away, so that the player sees the menu react. The menu may be closed by then.
void LanguageList::choose(const Language& language)
{
    m_resources.platform.loop().after(
        1000, m_resources.stage.lifetime(), [&bridge = m_resources.bridge, id = language.id, code = language.code] {
            bridge.tell(PageCall::CHANGE_LANGUAGE, id, code);
        });
}
