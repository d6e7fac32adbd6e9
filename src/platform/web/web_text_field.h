#pragma once
#include "core/loop.h"
#include "platform/window.h"

// An <input> of the page, which lies over the canvas while it is open.
class WebTextField final : public TextField {
public:
    // `key` hears of each key that is pressed in the field, since the canvas does not hear of these.
    WebTextField(Loop& loop, TextInputKind kind, Reports reports, std::function<void(const KeyEvent&)> key);
    ~WebTextField() override;
    void open(const Look& look) override;
    void close() override;
    void setText(const std::string& text) override;

    void written(std::string text);
    void focused(bool isFocused);
    void pressed(const KeyEvent& event);

private:
    struct Listeners {
        Reports reports;
        std::function<void(const KeyEvent&)> key;
    };
    Loop& m_loop;
    std::shared_ptr<Listeners> m_listeners;
};
