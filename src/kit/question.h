#pragma once
#include "kit/notice.h"
#include <functional>

// A button of a question. It closes the question after its action, so that a popup which the action opens comes next.
struct Answer {
    std::string text; // empty: there is no such button
    std::function<void()> act = {}; // ends with its owner's lifetime, which must be bound to it
    bool isBack = false; // the Back key gives this one; without any, it does nothing
    bool staysOpen = false; // busy, until somebody closes it or lets the player answer again
};

// The first stands left, the second right.
struct Answers {
    Answer first, second = {};
    float scale = 1; // of the buttons
};

// A notice with buttons in place of a closing one.
class Question : public Notice {
public:
    Question(Resources& resources, NoticeText text, Answers answers, PopupFrame frame = {});
    void setBusy(bool busy) override;

protected:
    void build() override;
    void goBack() final;
    Button* button(int answer) const { return m_buttons[std::size_t(answer)]; }

private:
    float textEnd() const override;
    void addButton(int index, float x, float width);
    const Answer& answer(int index) const { return index == 0 ? m_answers.first : m_answers.second; }
    void give(const Answer& answer);

    Answers m_answers;
    std::array<Button*, 2> m_buttons{};
};
