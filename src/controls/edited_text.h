#pragma once
#include <algorithm>
#include <string>
#include <string_view>

// A text that a person edits, with a caret. All places and lengths count characters.
class EditedText {
public:
    void setLimit(int characters) { m_limit = characters; } // 0 or less: no limit
    void refuse(std::u32string characters) { m_refused = std::move(characters); }

    const std::string& text() const { return m_text; } // UTF-8
    const std::u32string& characters() const { return m_characters; }
    std::size_t caret() const { return m_caret; }
    void setCaret(std::size_t caret)
    {
        m_caret = std::min(caret, m_characters.size());
        m_isSelected = false;
    }
    bool isSelected() const { return m_isSelected; } // true if all is selected: the next edit replaces it
    void select()
    {
        m_caret = m_characters.size();
        m_isSelected = m_caret > 0;
    }

    // These return whether the text has changed.
    bool set(std::string_view text); // whatever its length; the caret goes to the end
    bool write(std::string_view text); // what is refused or too much is left out
    bool erase(int direction); // -1: the character before the caret, 1: the one after it

private:
    void updateText();
    bool clearSelected();

    std::u32string m_characters, m_refused;
    std::string m_text;
    std::size_t m_caret = 0;
    int m_limit = 0;
    bool m_isSelected = false;
};
