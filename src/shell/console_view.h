#pragma once
#include "controls/scroller.h"
#include "controls/text_input.h"
#include "core/resources.h"
#include "display/images.h"

class Consoles;

// The console of developers, which lies over everything. It shows what was answered, and has a line to write in. The back-quote
// key opens and closes it, and so do three fingers that are drawn over the screen, but only for those who may see it. While the
// console is open, no key reaches the game. A tap on a message copies it.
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
    void onTouch(const TouchEvent& event); // hears touches anywhere on the stage
    void copyMessageAt(Point position);
    void copy(const std::string& text);
    void show();
    void hide();
    void refresh();
    void showMessages(float place);

    Resources& m_resources;
    Consoles& m_consoles;
    Colour m_colour = 0, m_textColour = 0xFFFFFF;
    float m_opacity = 0.8f, m_part = 0.4f; // `m_part` is the console's part of the stage's height
    bool m_fingersHaveMoved = false; // three fingers toggle the console only once, however far they move
    // The console opens again as it was when it was closed.
    std::string m_written; // in its line
    float m_place = 0; // how far its messages were scrolled

    // These exist while the console is open.
    Console* m_console = nullptr;
    Scroller* m_scroller = nullptr;
    Label* m_messages = nullptr;
    Box* m_copied = nullptr; // lies behind the message that was copied last
    TextInput* m_input = nullptr;
};
