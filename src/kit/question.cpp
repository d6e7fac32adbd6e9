#include "kit/question.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include <cmath>

Question::Question(Resources& resources, NoticeText text, Answers answers, PopupFrame frame)
    : Notice(resources, std::move(text),
        [&] {
            frame.closing = PopupFrame::Closing::None;
            frame.footer = true;
            return frame;
        }())
    , m_answers(std::move(answers))
{
}

void Question::build()
{
    Notice::build();
    const float width = std::floor(style().buttonWidth * m_answers.scale);
    const float gap = background().isWindow() ? PADDING : 2 * PADDING;
    const float middle = size().width / 2;
    if (m_answers.first.empty() || m_answers.second.empty()) {
        const int only = m_answers.first.empty() ? 1 : 0;
        addButton(only, only ? m_answers.second : m_answers.first, roundHalfUp(middle - width / 2), width);
    } else {
        addButton(0, m_answers.first, std::floor(middle - gap / 2 - width), width);
        addButton(1, m_answers.second, std::ceil(middle + gap / 2), width);
    }
}

void Question::addButton(int index, const std::string& text, float x, float width)
{
    if (text.empty())
        return;
    auto& button = contents().add(textButton(m_resources, text, std::floor(buttonFontSize(m_resources) * m_answers.scale)));
    const float height = std::floor(style().buttonHeight * m_answers.scale);
    button.setSize(width, height);
    button.setPosition(x, buttonTop(height));
    button.on(TRIGGERED, lifetime(), [this, index] { answer(index); });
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
    if (m_answers.back < 0)
        return;
    const auto* pressed = button(m_answers.back);
    if (pressed && pressed->isEnabled())
        answer(m_answers.back);
}
