#include "controls/edited_text.h"
#include "core/text.h"

void EditedText::changed()
{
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
    changed();
    return true;
}

bool EditedText::write(std::string_view text)
{
    const auto before = m_characters.size();
    while (!text.empty() && (m_limit <= 0 || m_characters.size() < std::size_t(m_limit))) {
        const char32_t character = takeCharacter(text);
        if (character < U' ' || character == 127 || m_refused.find(character) != std::u32string::npos)
            continue;
        m_characters.insert(m_caret++, 1, character);
    }
    if (m_characters.size() == before)
        return false;
    changed();
    return true;
}

bool EditedText::erase(int direction)
{
    if (direction < 0 ? m_caret == 0 : m_caret == m_characters.size())
        return false;
    if (direction < 0)
        --m_caret;
    m_characters.erase(m_caret, 1);
    changed();
    return true;
}
