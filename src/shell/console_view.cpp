#include "shell/console_view.h"
#include "assets/colour_text.h"
#include "core/consoles.h"
#include "display/stage.h"
#include "kit/text_formats.h"
#include "platform/platform.h"

void ConsoleView::build()
{
    constexpr int BeforeAll = 200; // the console hears keys first, even before a text field
    m_resources.platform.window().on(
        KEY, lifetime(), [this](const KeyEvent& event) { onKey(event); }, BeforeAll);
    m_resources.stage.on(TOUCH, lifetime(), [this](const TouchEvent& event) { onTouch(event); });
    m_resources.stage.on(RESIZE, lifetime(), [this] { refresh(); });
    m_consoles.on(Consoles::CHANGE, lifetime(), [this] {
        if (!m_consoles.current())
            hide();
        else if (m_console == m_consoles.current())
            showMessages(m_scroller->position());
        else
            refresh();
    });
    m_consoles.on(Console::COPY, lifetime(), [this](const std::string& text) { copy(text); });
    addCommands();
}

void ConsoleView::addCommands()
{
    auto& console = m_resources.console;
    console.add("loseContext", "Triggers a context loss", lifetime(), [this] {
        m_resources.platform.window().loseContext();
        return std::string("Context loss triggered.");
    });
    console.add("view.color", "Set Console Background Color [0x000000]", lifetime(), [this](const std::string& text) {
        m_colour = colourFromText(text);
        refresh();
    });
    console.add("view.textColor", "Set Console Text Color [0xFFFFFF]", lifetime(), [this](const std::string& text) {
        m_textColour = colourFromText(text);
        refresh();
    });
    addNumberCommand("view.opacity", "Set Console Background Opacity [0-1]", m_opacity, 0);
    addNumberCommand("view.height", "Set Console Height Percentage [0-1]", m_part, 0.25f);
}

void ConsoleView::addNumberCommand(std::string_view name, std::string_view help, float& setting, float least)
{
    m_resources.console.add(name, help, lifetime(), [this, &setting, least](const std::string& text) -> std::string {
        char* end = nullptr;
        const float value = std::strtof(text.c_str(), &end);
        if (end == text.c_str() || !std::isfinite(value))
            return "Invalid parameter. [0-1]";
        setting = std::clamp(value, least, 1.f);
        refresh();
        return "";
    });
}

void ConsoleView::refresh()
{
    if (isOpen())
        show();
}

void ConsoleView::toggle()
{
    if (isOpen())
        hide();
    else if (m_consoles.current())
        show();
}

void ConsoleView::copy(const std::string& text)
{
    m_resources.platform.window().setClipboard(text);
}

void ConsoleView::onKey(const KeyEvent& event)
{
    if (!event.down || (event.code != KeyCode::BACK_QUOTE && !isOpen()))
        return;
    switch (event.code) {
    case KeyCode::BACK_QUOTE:
        if (event.control) {
            if (m_consoles.current())
                copy(m_consoles.current()->messages());
        } else if (event.alt || event.shift) {
            return; // this writes another letter, such as ~
        } else {
            toggle();
        }
        break;
    case KeyCode::ENTER:
    case KeyCode::PAD_ENTER: {
        const std::string line = m_input->text();
        m_input->setText("");
        m_console->enter(line);
        break;
    }
    case KeyCode::UP:
        if (const auto line = m_console->olderLine())
            m_input->setText(*line);
        break;
    case KeyCode::DOWN:
        m_input->setText(m_console->newerLine());
        break;
    case KeyCode::TAB: // there is no other field
        break;
    default:
        if (event.control && event.code == KeyCode::LEFT)
            m_consoles.showPrevious();
        else if (event.control && event.code == KeyCode::RIGHT)
            m_consoles.showNext();
        else if (m_input->isFocused())
            return; // the text field takes the key itself
        else
            m_input->focus();
    }
    event.stopped = true;
}

void ConsoleView::onTouch(const TouchEvent& event)
{
    const auto fingers = std::count_if(event.touches.begin(), event.touches.end(),
        [](const Touch& touch) { return touch.phase != TouchPhase::Hover && touch.phase != TouchPhase::Ended; });
    if (fingers != 3)
        m_fingersHaveMoved = false;
    else if (event.find(TouchPhase::Moved) && !std::exchange(m_fingersHaveMoved, true))
        toggle();
}

void ConsoleView::copyMessageAt(Point position)
{
    const auto isFirstByte = [](char c) { return (c & 0xC0) != 0x80; }; // of a character in UTF-8
    const float wanted = m_messages->fromStage(position).y;
    std::size_t character = 0;
    for (std::string_view rest = m_console->messages(); !rest.empty();) {
        const auto message = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(message.size() + 1);
        const float top = m_messages->placeOf(character).y;
        character += std::size_t(std::count_if(message.begin(), message.end(), isFirstByte)) + 1;
        const float bottom = rest.empty() ? m_messages->height() : m_messages->placeOf(character).y;
        if (wanted < top || wanted >= bottom)
            continue;
        m_copied->setY(top);
        m_copied->setSize(m_messages->width(), bottom - top);
        m_copied->setVisible(true);
        return copy(std::string(message));
    }
}

void ConsoleView::show()
{
    hide();
    m_console = m_consoles.current();
    const float fontSize = m_resources.pick(16.f, 16.f, 12.f), lineHeight = fontSize + 4;
    const auto stage = m_resources.stage.stageSize();
    const float height = roundHalfUp(stage.height * m_part);
    const auto format = boldText(fontSize, m_textColour, Align::Left);
    add<Box>(stage.width, height, m_colour, m_opacity);
    m_scroller = &add<Scroller>(Axis::Vertical);
    m_scroller->setSize(stage.width, height - lineHeight);
    m_scroller->on(
        TOUCH, m_scroller->lifetime(),
        [this](const TouchEvent& event) {
            const auto* touch = event.find(TouchPhase::Ended);
            if (!touch || m_scroller->isScrolling())
                return;
            copyMessageAt(touch->position);
            m_input->focus(); // the touch would take it away
        },
        BEFORE_OTHERS); // before the scroller ends a drag, which must not copy a message
    m_copied = &m_scroller->content().add<Box>(0.f, 0.f, m_textColour, 0.3f);
    m_messages = &m_scroller->content().add<Label>(m_resources.fonts, format);
    m_messages->setWidth(stage.width);
    auto& prompt = add<Label>(m_resources.fonts, format, m_console->name() + " $ ");
    prompt.validate();
    prompt.setY(height - lineHeight);
    m_input = &add<TextInput>(m_resources.fonts, format);
    m_input->refuse(U"`"); // its key closes the console
    m_input->setPosition(prompt.width() + 4, height - lineHeight);
    m_input->setSize(stage.width - m_input->x(), lineHeight);
    m_input->setText(m_written);
    m_input->focus();
    on(BACK, m_input->lifetime(), [] {}); // so that the console is the layer that keys reach
    showMessages(m_place);
}

void ConsoleView::hide()
{
    if (isOpen()) {
        m_written = m_input->text();
        m_place = m_scroller->position();
    }
    removeChildren();
    m_console = nullptr;
    m_input = nullptr;
}

void ConsoleView::showMessages(float place)
{
    m_copied->setVisible(false);
    m_messages->setText(m_console->messages());
    m_messages->validate();
    m_scroller->setContentLength(m_messages->height());
    m_scroller->setPosition(m_console->scrollsToEnd() ? m_scroller->end() : std::min(place, m_scroller->end()));
}
