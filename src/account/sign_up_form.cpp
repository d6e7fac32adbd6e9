#include "account/sign_up_form.h"
#include "account/text_keys.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include <cmath>

namespace {
constexpr float ROW_HEIGHT = 36;
}

void SignUpForm::build()
{
    AccountForm::build();
    if (m_link == LogInLink::Shown)
        addLogInRow();
    addFields(style().contentsTop);
}

// The question and its answer, which can be touched, are centred together.
void SignUpForm::addLogInRow()
{
    const auto& texts = m_resources.texts;
    constexpr float WidestLink = 400;
    auto& link = contents().add(
        linkButton(m_resources, texts.get(LoginMessage::NOLVAR_CREATE_SUBTITLE_RIGHT), plainText(30), WidestLink));
    link.validate();
    auto& question = contents().add<FitBox>(textWidth() - link.width() - PADDING, ROW_HEIGHT, Align::Right);
    auto& text = question.fit<Label>(m_resources.fonts, plainText(30), texts.get(LoginMessage::NOLVAR_CREATE_SUBTITLE_LEFT));
    question.validate();
    const float width = text.width() + PADDING + link.width();
    const float right = roundHalfUp((size().width + width) / 2);
    link.setPosition(right - link.width(), style().contentsTop + (ROW_HEIGHT - link.height()) / 2);
    question.setPosition(link.x() - PADDING - question.width(), style().contentsTop);
    link.on(TRIGGERED, lifetime(), [this] { dispatch(LOG_IN); });
}

void SignUpForm::addFields(float top)
{
    using Kind = FormField::Kind;
    constexpr float RulesHeight = 36;
    const float width = textWidth(), half = std::floor(width / 2 - PADDING);
    const float left = roundHalfUp((size().width - width) / 2), right = left + width - half;
    auto& email = addField(LoginMessage::NOLVAR_LOGIN_EMAIL, Kind::Email, left, width);
    auto& firstName = addField(LoginMessage::NOLVAR_CREATE_NAME_FIRST, Kind::Text, left, half);
    auto& lastName = addField(LoginMessage::NOLVAR_CREATE_NAME_LAST, Kind::Text, right, half);
    const float extra = RulesHeight - PADDING; // the rules reach half a PADDING into the title above, and into the gap below
    auto& password = addField(LoginMessage::NOLVAR_LOGIN_PASSWORD, Kind::Password, left, half, extra);
    auto& again = addField(LoginMessage::NOLVAR_CREATE_PASSWORD_CONFIRM, Kind::Password, right, half, extra);

    const bool hasRow = m_link == LogInLink::Shown;
    const float heights = (hasRow ? ROW_HEIGHT : 0) + errors().height() + email.height() + firstName.height() + password.height();
    const float gaps = hasRow ? 4 : 3; // one between each two rows
    const float gap = std::floor(std::min(2 * PADDING, (bottom() - top - heights) / gaps));
    const float rows = heights + gaps * gap;
    top = firstRow(top, bottom(), rows) + (hasRow ? ROW_HEIGHT + gap : 0);
    errors().setY(top);
    if (m_resources.identity.hasGuestAccount()) {
        auto& note = contents().add<TextBox>(
            m_resources, Size{width, errors().height()}, plainText(24), m_resources.texts.get(LoginMessage::KEEPS_GUEST));
        note.setPosition(left, top);
        errors().hideWhileShown(note);
    }
    email.setY(errors().y() + errors().height() + gap);
    for (auto* field : {&firstName, &lastName})
        field->setY(email.y() + email.height() + gap);
    for (auto* field : {&password, &again})
        field->setY(firstName.y() + firstName.height() + gap);

    auto& rules = contents().add<TextBox>(m_resources, Size{width, RulesHeight},
        plainText(24, m_resources.skin.colour("NolvarCreatePasswordDetails"), Align::Left),
        m_resources.texts.get(LoginMessage::NOLVAR_CREATE_PASSWORD_INFO));
    rules.setPosition(left, password.y() + FormField::LARGE.titleHeight - PADDING / 2);

    email.setText(m_known.email);
    firstName.setText(m_known.firstName);
    lastName.setText(m_known.lastName);
    for (auto* field : {&password, &again})
        field->setText(m_known.password);
    const auto& texts = m_resources.texts;
    connectForm(button(),
        {filled(email, texts), filled(firstName, texts), filled(lastName, texts), longEnough(password, texts),
            repeated(password, again, texts)},
        [this](const std::string& fault) { errors().hint(fault); });
    button().on(TRIGGERED, lifetime(), [&] {
        dispatch(SIGN_UP, {email.text(), firstName.text(), lastName.text(), password.text()});
    });
}
