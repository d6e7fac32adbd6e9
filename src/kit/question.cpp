#include "kit/question.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include <cmath>

Question::Question(Resources& resources, NoticeText text, Answers answers, PopupSetup setup)
    : Notice(resources, std::move(text),
        [&] {
            setup.closing = PopupSetup::Closing::None;
            setup.footer = true;
            return setup;
        }())
    , m_answers(std::move(answers))
{
}

void Question::build()
{
    Notice::build();
    const float width = m_answers.width > 0 ? m_answers.width : std::floor(style().buttonWidth * m_answers.scale);
    const float gap = background().isWindow() ? PADDING : 2 * PADDING;
    const float middle = size().width / 2;
    if (answer(0).text.empty() || answer(1).text.empty()) {
        addButton(answer(0).text.empty() ? 1 : 0, roundHalfUp(middle - width / 2), width);
    } else {
        addButton(0, std::floor(middle - gap / 2 - width), width);
        addButton(1, std::ceil(middle + gap / 2), width);
    }
}

void Question::addButton(int index, float x, float width)
{
    const auto& text = answer(index).text;
    if (text.empty()) // both are, so there is no button
        return;
    auto& button = contents().add(textButton(m_resources, text, std::floor(buttonFontSize(m_resources) * m_answers.scale)));
    button.setSize(width, std::floor(style().buttonHeight * m_answers.scale));
    placeLow(button);
    button.setX(x);
    button.on(TRIGGERED, lifetime(), [this, index] { give(answer(index)); });
    m_buttons[std::size_t(index)] = &button;
}

void Question::setBusy(bool busy)
{
    Notice::setBusy(busy);
    for (auto* button : m_buttons)
        if (button)
            button->setEnabled(!busy);
}

void Question::goBack()
{
    for (const int index : {0, 1})
        if (const auto* pressed = button(index); answer(index).isBack && pressed && pressed->isEnabled())
            return give(answer(index));
}

void Question::give(const Answer& answer)
{
    if (answer.staysOpen)
        setBusy(true);
    if (answer.act)
        answer.act();
    if (!answer.staysOpen && !lifetime().hasEnded()) // the action may have closed this popup with all others
        closeUnlessBusy();
}
