#pragma once
#include "kit/notice.h"

// Up to two answers: the first is left, the second right. One with an empty text is missing.
struct Answers {
    std::string first, second;
    int back = -1; // the one that the Back key gives: 0, 1 or none
    float scale = 1; // of the buttons
};

// A notice with buttons in place of a closing one. It stays until its owner, who hears the answer, closes it.
class Question : public Notice {
public:
    static constexpr EventType<> FIRST{"buttonClick0"}, SECOND{"buttonClick1"};

    Question(Resources& resources, NoticeText text, Answers answers, PopupFrame frame = {});
    void setBusy(bool busy) override;

protected:
    void build() override;
    void goBack() final;
    virtual void answer(int answer) { dispatch(answer == 0 ? FIRST : SECOND); }
    Button* button(int answer) const { return m_buttons[std::size_t(answer)]; }

private:
    void addButton(int index, const std::string& text, float x, float width);

    Answers m_answers;
    std::array<Button*, 2> m_buttons{};
};
