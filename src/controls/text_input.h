#pragma once
#include "controls/control.h"
#include "controls/edited_text.h"
#include "controls/layouts.h"
#include "display/label.h"
#include "platform/window.h"

// A line that a person writes, or several if that is its kind. A tap opens the keyboard; Enter, the Back key, a tap elsewhere or
// a layer that opens above it closes it. CHANGE comes at each edit, and when code sets another text.
class TextInput final : public Control {
public:
    static constexpr EventType<> FOCUSED{"inputFocused"}, UNFOCUSED{"inputLeft"};
    enum class Next { Submit, Forward, Back }; // by Enter, Tab, Shift and Tab
    static constexpr EventType<Next> DONE{"inputDone"}; // after Enter the keyboard closes unless a listener focuses another input

    // `format.align` places a text that is shorter than the field. A password is masked.
    TextInput(Fonts& fonts, TextFormat format, TextInputKind kind = TextInputKind::Default);

    template <class T> T& setBackground(std::unique_ptr<T> background) // takes the size of the input
    {
        T& set = insert(std::move(background), 0);
        if (m_background)
            m_background->remove();
        m_background = &set;
        invalidate();
        return set;
    }
    void setPadding(const Padding& padding);
    void setLimit(int characters) { m_text.setLimit(characters); } // 0 or less: no limit
    void refuse(std::u32string characters) { m_text.refuse(std::move(characters)); }

    const std::string& text() const { return m_text.text(); }
    void setText(std::string_view text);

    bool isFocused() const { return m_focus.has_value(); }
    void focus();
    void blur();

private:
    void build() override;
    void measure() override;
    void onTouch(const TouchEvent& event);
    void onKey(const KeyEvent& event);
    void useClipboard(int letter);
    void makeField();
    void openKeyboard();
    void loseFocus();
    void written(const std::string& text);
    void refresh(bool changed); // shows text and caret as they are now, and tells if the text has changed
    void blink();
    std::string shown() const;
    std::size_t characterAt(Point place) const; // in the label's coordinates
    Rectangle room() const;

    Fonts& m_fonts;
    TextFormat m_format;
    TextInputKind m_kind;
    EditedText m_text;
    Padding m_padding;
    Node *m_background = nullptr, *m_frame = nullptr; // m_frame cuts off what does not fit
    Label* m_label = nullptr;
    Node *m_caret = nullptr, *m_selection = nullptr;
    std::unique_ptr<TextField> m_field; // the platform's own field, if it has one, which shows the text while the player writes
    Point m_shift; // how far a long text is moved to the left, or up
    std::optional<Lifetime> m_focus, m_blink;
    bool m_leaves = false; // true while a finger that began outside is down
};
