#include "controls/edited_text.h"
#include "core/text.h"

void EditedText::updateText()
{
    m_isSelected = false;
    m_text.clear();
    for (const char32_t character : m_characters)
        appendCharacter(m_text, character);
}

bool EditedText::set(std::string_view text)
{
    if (text == m_text)
        return false;
    m_characters.clear();
    while (!text.empty())
        m_characters += takeCharacter(text);
    m_caret = m_characters.size();
    updateText();
    return true;
}

bool EditedText::write(std::string_view text)
{
    constexpr char32_t Delete = 127; // a control character, as are all below the space
    std::u32string added;
    while (!text.empty()) {
        const char32_t character = takeCharacter(text);
        if (character >= U' ' && character != Delete && m_refused.find(character) == std::u32string::npos)
            added += character;
    }
    if (!added.empty())
        clearSelected();
    if (m_limit > 0) {
        const std::size_t limit(m_limit);
        const std::size_t room = limit - std::min(limit, m_characters.size()); // set() may have gone beyond the limit
        added.resize(std::min(added.size(), room));
    }
    if (added.empty())
        return false;
    m_characters.insert(m_caret, added);
    m_caret += added.size();
    updateText();
    return true;
}

bool EditedText::clearSelected()
{
    if (!m_isSelected)
        return false;
    m_characters.clear();
    m_caret = 0;
    updateText();
    return true;
}

bool EditedText::erase(int direction)
{
    if (clearSelected())
        return true;
    if (direction < 0 ? m_caret == 0 : m_caret == m_characters.size())
        return false;
    if (direction < 0)
        --m_caret;
    m_characters.erase(m_caret, 1);
    updateText();
    return true;
}
