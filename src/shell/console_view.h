#pragma once
#include "controls/scroller.h"
#include "controls/text_input.h"
#include "core/resources.h"
#include "display/images.h"

class Consoles;

// A developers' console over the top of everything: what it has answered, and a line to write. The back-quote key, or
// three fingers that are drawn over the screen, open and close it for those who may see it; while it is open, no key reaches
// the game. A tap on a message copies it.
class ConsoleView final : public Node {
public:
    ConsoleView(Resources& resources, Consoles& consoles)
        : m_resources(resources)
        , m_consoles(consoles)
    {
    }
    bool isOpen() const { return m_input; }
    void toggle();

private:
    void build() override;
    void addCommands();
    void addNumberCommand(std::string_view name, std::string_view help, float& setting, float least);
    void onKey(const KeyEvent& event);
    void onTouch(const TouchEvent& event); // anywhere
    void copyMessageAt(Point position);
    void copy(const std::string& text);
    void show();
    void hide();
    void refresh();
    void showMessages(float place);

    Resources& m_resources;
    Consoles& m_consoles;
    Colour m_colour = 0, m_textColour = 0xFFFFFF;
    float m_opacity = 0.8f, m_part = 0.4f; // of the stage's height
    bool m_fingersHaveMoved = false; // three of them: they toggle it once, however long they move

    // While it is open.
    Console* m_console = nullptr;
    Scroller* m_scroller = nullptr;
    Label* m_messages = nullptr;
    Box* m_copied = nullptr; // behind the message that was copied last
    TextInput* m_input = nullptr;
};
