#include "shell/console_view.h"
#include "assets/colour_text.h"
#include "core/consoles.h"
#include "display/images.h"
#include "display/stage.h"
#include "kit/text_formats.h"
#include "platform/platform.h"

void ConsoleView::build()
{
    constexpr int BeforeAll = 200; // also before what the player writes
    m_resources.platform.window().on(
        KEY, lifetime(), [this](const KeyEvent& event) { onKey(event); }, BeforeAll);
    m_resources.stage.on(TOUCH, lifetime(), [this](const TouchEvent& event) { onTouch(event); });
    m_resources.stage.on(RESIZE, lifetime(), [this] { refresh(); });
    m_consoles.on(Consoles::CHANGE, lifetime(), [this] {
        if (!m_consoles.current())
            hide();
        else if (m_console == m_consoles.current())
            showMessages();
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
    console.add("view.opacity", "Set Console Background Opacity [0-1]", lifetime(), [this](double opacity) {
        m_opacity = float(opacity);
        refresh();
    });
    console.add("view.height", "Set Console Height Percentage [0-1]", lifetime(), [this](double part) {
        m_part = std::clamp(float(part), 0.25f, 1.f);
        refresh();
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
        if (event.control && m_consoles.current())
            copy(m_consoles.current()->messages());
        else if (!event.control && (event.alt || event.shift))
            return;
        else if (!event.control)
            toggle();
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
    default:
        if (event.control && (event.code == KeyCode::LEFT || event.code == KeyCode::RIGHT))
            event.code == KeyCode::LEFT ? m_consoles.showPrevious() : m_consoles.showNext();
        else if (m_input->isFocused())
            return; // it takes the key itself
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

void ConsoleView::show()
{
    hide();
    m_console = m_consoles.current();
    const float fontSize = m_resources.pick(16.f, 16.f, 12.f), line = fontSize + 4;
    const auto stage = m_resources.stage.stageSize();
    const float height = roundHalfUp(stage.height * m_part);
    const auto format = boldText(fontSize, m_textColour, Align::Left);
    add<Box>(stage.width, height, m_colour, m_opacity);
    m_scroller = &add<Scroller>(Axis::Vertical);
    m_scroller->setSize(stage.width, height - line);
    m_messages = &m_scroller->content().add<Label>(m_resources.fonts, format);
    m_messages->setWidth(stage.width);
    auto& prompt = add<Label>(m_resources.fonts, format, m_console->name() + " $ ");
    prompt.validate();
    prompt.setY(height - line);
    m_input = &add<TextInput>(m_resources.fonts, format);
    m_input->refuse(U"`");
    m_input->setPosition(prompt.width() + 4, height - line);
    m_input->setSize(stage.width - m_input->x(), line);
    m_input->focus();
    showMessages();
}

void ConsoleView::hide()
{
    removeChildren();
    m_console = nullptr;
    m_input = nullptr;
}

void ConsoleView::showMessages()
{
    const float place = m_scroller->position();
    m_messages->setText(m_console->messages());
    m_messages->validate();
    m_scroller->setContentLength(m_messages->height());
    m_scroller->setPosition(m_console->scrollsToEnd() ? m_scroller->end() : place);
}
