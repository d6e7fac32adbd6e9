#pragma once
#include "core/loop.h"
#include "platform/text_field.h"
#include <memory>

// An <input> of the page, which lies over the canvas while it is open.
class WebTextField final : public TextField {
public:
    // `key` hears the code of each key that is pressed in it: the canvas does not.
    WebTextField(Loop& loop, TextInputKind kind, Reports reports, std::function<void(int code)> key);
    ~WebTextField() override;
    void open(const Look& look) override;
    void close() override;
    void setText(const std::string& text) override;

    void written(std::string text);
    void focused(bool isFocused);
    void pressed(int code);

private:
    struct Listeners {
        Reports reports;
        std::function<void(int)> key;
    };
    Loop& m_loop;
    std::shared_ptr<Listeners> m_listeners;
};
