#pragma once
#include "kit/notice.h"
#include <functional>

// A button of a question. The question closes after the action, so that what the action opens with openNext() comes next.
struct Answer {
    std::string text; // empty: there is no such button
    std::function<void()> act = {}; // must be bound to the lifetime of its owner
    bool isBack = false; // the Back key gives this answer; if no answer has this, the key does nothing
    bool staysOpen = false; // the question stays open and busy until its owner closes it or calls setBusy(false)
};

// The first stands left, the second right.
struct Answers {
    Answer first, second = {};
    float scale = 1; // the buttons' size; 1 is the usual one
    float width = 0; // of each button; 0: the usual one
};

// A notice with one or two answers in place of a closing button.
class Question : public Notice {
public:
    Question(Resources& resources, NoticeText text, Answers answers, PopupSetup setup = {});
    void setBusy(bool busy) override;

protected:
    void build() override;
    void goBack() final;
    Button* button(int answer) const { return m_buttons[std::size_t(answer)]; }

private:
    void addButton(int index, float x, float width);
    const Answer& answer(int index) const { return index == 0 ? m_answers.first : m_answers.second; }
    void give(const Answer& answer);

    Answers m_answers;
    std::array<Button*, 2> m_buttons{};
};
