#include "controls/text_input.h"
#include "core/text.h"
#include "display/images.h"
#include "display/motion.h"
#include "display/stage.h"

namespace {
constexpr EventType<> FOCUS{"inputFocus"}; // raised on the stage: whoever has the keyboard gives it up
constexpr float CARET_WIDTH = 2, CARET_HEIGHT = 1.1f; // the height is a multiple of the font's size
constexpr float SELECTION_ALPHA = 0.3f;

// How far a text is moved so that it shows the caret: no further than it must, and with no empty room at its end.
float shiftTo(float caret, float caretSize, float text, float room, float before)
{
    return std::min(std::max(std::min(before, caret), caret + caretSize - room), text - room);
}
}

TextInput::TextInput(Fonts& fonts, TextFormat format, TextInputKind kind)
    : m_fonts(fonts)
    , m_format(std::move(format))
    , m_kind(kind)
{
}

void TextInput::build()
{
    m_frame = &add<Node>();
    auto format = m_format;
    format.align = Align::Left; // measure() places the label as m_format.align says
    m_selection = &m_frame->add<Box>(0.f, 0.f, m_format.colour, SELECTION_ALPHA);
    m_label = &m_frame->add<Label>(m_fonts, format);
    m_caret = &m_frame->add<Box>(CARET_WIDTH, roundHalfUp(CARET_HEIGHT * m_format.size), m_format.colour);
    m_caret->setVisible(false);
    on(TOUCH, lifetime(), [this](const TouchEvent& event) { onTouch(event); });
    on(ADDED_TO_STAGE, lifetime(), [this] { makeField(); });
    on(REMOVED_FROM_STAGE, lifetime(), [this] {
        blur();
        m_field.reset();
    });
    invalidate();
}

void TextInput::setPadding(const Padding& padding)
{
    m_padding = padding;
    invalidate();
}

void TextInput::setText(std::string_view text)
{
    const bool changed = m_text.set(text);
    if (m_field)
        m_field->setText(m_text.text());
    refresh(changed);
}

void TextInput::refresh(bool changed)
{
    invalidate();
    if (isFocused() && !m_field)
        blink();
    if (changed)
        dispatch(CHANGE);
}

void TextInput::focus()
{
    m_leaves = false;
    if (isFocused() || !stage())
        return;
    stage()->dispatch(FOCUS);
    m_focus.emplace();
    openKeyboard();
    auto& window = stage()->window();
    window.on(TEXT, *m_focus, [this](const TextEvent& event) { refresh(m_text.write(event.text)); });
    window.on( // what is typed must not press the keys of the screen behind
        KEY, *m_focus, [this](const KeyEvent& event) { onKey(event); }, BEFORE_OTHERS);
    window.on(BACK, *m_focus, [this](const DeviceKeyEvent& event) {
        event.stopped = true;
        blur();
        stage()->ignorePresses(*stage()); // the second press of two would close the form, and all that he has written
    });
    stage()->on(FOCUS, *m_focus, [this] { loseFocus(); });
    stage()->on(PICTURE_CHANGED, *m_focus, [this] {
        if (!stage()->reaches(*this))
            blur();
    });
    stage()->on(RESIZE, *m_focus, [this] { openKeyboard(); }); // the input has another place in the window
    // A phone's keyboard may move the page when it closes, and then a finger misses its button. So the finger must be up first.
    stage()->on(TOUCH, *m_focus, [this](const TouchEvent& event) {
        if (const auto* touch = event.find(TouchPhase::Began))
            m_leaves = !contains(*touch->target);
        else if (m_leaves && event.find(TouchPhase::Ended))
            blur();
    });
    refresh(false);
    dispatch(FOCUSED);
}

void TextInput::openKeyboard()
{
    const Rectangle view = stage()->viewport();
    const float scale = view.width / stage()->stageSize().width;
    const auto inWindow = [&](const Rectangle& place) {
        const Point first = toStage({place.x, place.y}), last = toStage({place.right(), place.bottom()});
        return Rectangle{
            view.x + first.x * scale, view.y + first.y * scale, (last.x - first.x) * scale, (last.y - first.y) * scale};
    };
    if (!m_field)
        return stage()->window().showKeyboard(m_kind, inWindow({0, 0, m_size.width, m_size.height}));
    const auto place = inWindow(room());
    const float fontSize = m_format.size * place.width / room().width; // in pixels of the window, as the place
    m_field->open({place, fontSize, m_format.colour, m_format.align == Align::Center});
}

void TextInput::makeField()
{
    const auto focused = [this](bool isFocused) {
        if (!isFocused)
            blur();
        else if (stage()->reaches(*this))
            focus();
        else
            m_field->close();
    };
    m_field = stage()->window().makeTextField(m_kind, {[this](const std::string& text) { written(text); }, focused});
    if (m_field)
        m_field->setText(m_text.text());
}

void TextInput::written(const std::string& text)
{
    const auto before = m_text.text();
    m_text.set("");
    m_text.write(text); // within its limit, and without what is refused
    if (m_text.text() != text)
        m_field->setText(m_text.text());
    refresh(m_text.text() != before);
}

void TextInput::blur()
{
    if (isFocused() && !m_field && stage())
        stage()->window().hideKeyboard();
    loseFocus();
}

// The keyboard stays open for the next input: once it is hidden, letters that have already come for that input are lost.
void TextInput::loseFocus()
{
    if (!isFocused())
        return;
    m_focus.reset();
    m_blink.reset();
    m_caret->setVisible(false);
    m_text.setCaret(m_text.caret()); // ends a selection
    invalidate();
    if (m_field)
        m_field->close();
    dispatch(UNFOCUSED);
}

// Starts anew at each edit, so that the caret is seen where one writes.
void TextInput::blink()
{
    m_blink.emplace();
    m_caret->setVisible(true);
    stage()->motion().tween(
        *m_blink, {.seconds = 1, .endless = true}, 0, 1, [this](float part) { m_caret->setVisible(part < 0.5f); });
}

void TextInput::onKey(const KeyEvent& event)
{
    event.stopped = event.code != KeyCode::ESCAPE; // which becomes Back
    if (!event.down)
        return;
    if (m_field && event.code != KeyCode::TAB && !event.isEnter())
        return; // the platform's own field edits by itself
    // Control and Alt together are the key AltGr, which writes letters.
    if (event.control && !event.alt && event.code >= 'A' && event.code <= 'Z')
        return useClipboard(event.code);
    const auto caret = m_text.caret();
    switch (event.code) {
    case KeyCode::BACKSPACE:
        return refresh(m_text.erase(-1));
    case KeyCode::DELETE:
        return refresh(m_text.erase(1));
    case KeyCode::TAB:
    case KeyCode::ENTER:
    case KeyCode::PAD_ENTER:
        if (event.repeated) // held, it would run through all fields
            return;
        if (event.code == KeyCode::TAB)
            return dispatch(DONE, event.shift ? Next::Back : Next::Forward);
        dispatch(DONE, Next::Submit);
        blur();
        return;
    case KeyCode::END:
        m_text.setCaret(m_text.characters().size());
        break;
    case KeyCode::HOME:
        m_text.setCaret(0);
        break;
    case KeyCode::LEFT:
        m_text.setCaret(caret > 0 ? caret - 1 : 0);
        break;
    case KeyCode::RIGHT:
        m_text.setCaret(caret + 1);
        break;
    default:
        return;
    }
    refresh(false);
}

void TextInput::useClipboard(int letter)
{
    auto& window = stage()->window();
    const bool mayCopy = m_text.isSelected() && m_kind != TextInputKind::Password;
    if (letter == 'A') {
        m_text.select();
        refresh(false);
    } else if (letter == 'V') {
        refresh(m_text.write(window.clipboard()));
    } else if ((letter == 'C' || letter == 'X') && mayCopy) {
        window.setClipboard(m_text.text()); // a selection is always the whole text
        if (letter == 'X')
            refresh(m_text.erase(1));
    }
}

void TextInput::onTouch(const TouchEvent& event)
{
    const auto* touch = event.find(TouchPhase::Ended);
    const Node* under = touch && stage() ? stage()->hit(touch->position) : nullptr;
    if (!under || !contains(*under))
        return;
    if (isFocused() && m_field) {
        m_field->close(); // A phone can hide its keyboard while the field stays open. Only a new focus brings the keyboard back.
        openKeyboard();
    }
    focus();
    m_text.setCaret(characterAt(m_label->fromStage(touch->position)));
    refresh(false);
}

std::string TextInput::shown() const
{
    std::string text;
    for (const char32_t character : m_text.characters())
        appendCharacter(text, m_kind == TextInputKind::Password ? U'•' : character);
    return text;
}

// Finds the line that was touched, and in that line the nearest place between two characters.
std::size_t TextInput::characterAt(Point place) const
{
    std::size_t nearest = 0;
    float top = 0, distance = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i <= m_text.characters().size(); ++i) {
        const Point left = m_label->placeOf(i);
        if (left.y > std::max(place.y, 0.f))
            break;
        const bool isNewLine = left.y > top;
        if (isNewLine || std::abs(left.x - place.x) < distance) {
            nearest = i;
            top = left.y;
            distance = std::abs(left.x - place.x);
        }
    }
    return nearest;
}

Rectangle TextInput::room() const
{
    return {m_padding.left, m_padding.top, m_size.width - m_padding.left - m_padding.right,
        m_size.height - m_padding.top - m_padding.bottom};
}

void TextInput::measure()
{
    const auto place = room();
    if (m_background)
        m_background->setSize(m_size.width, m_size.height);
    m_frame->setPosition(place.x, place.y);
    m_frame->setClip(Rectangle{0, 0, place.width, place.height});

    const bool isWrapped = m_kind == TextInputKind::Lines;
    m_label->setVisible(!m_field || !isFocused());
    m_label->setText(shown());
    if (isWrapped)
        m_label->setMaxWidth(place.width - CARET_WIDTH);
    m_label->validate();
    const Point caret = m_label->placeOf(m_text.caret()), end = m_label->placeOf(m_text.characters().size());
    const float width = end.x + CARET_WIDTH, height = m_label->height(), free = place.width - width;
    const float lineHeight = height - end.y; // since the end lies in the last line
    if (isWrapped)
        m_shift = {0, isFocused() && height > place.height ? shiftTo(caret.y, lineHeight, height, place.height, m_shift.y) : 0};
    else if (free >= 0)
        m_shift.x = -startOf(free, int(m_format.align));
    else
        m_shift.x = isFocused() ? shiftTo(caret.x, CARET_WIDTH, width, place.width, m_shift.x) : 0;
    const auto inMiddle = [&](float size) { return roundHalfUp((place.height - size) / 2); };
    m_label->setPosition(-m_shift.x, isWrapped ? -m_shift.y : inMiddle(height));
    m_selection->setVisible(m_text.isSelected());
    m_selection->setPosition(m_label->x(), m_label->y());
    m_selection->setSize(isWrapped ? m_label->width() : width, height);
    m_caret->setPosition(
        roundHalfUp(std::min(caret.x - m_shift.x, place.width - CARET_WIDTH)), // blanks at a line's end may not fit
        isWrapped ? roundHalfUp(caret.y - m_shift.y) : inMiddle(m_caret->height()));
}
