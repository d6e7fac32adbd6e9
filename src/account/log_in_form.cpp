#include "account/log_in_form.h"
#include "account/text_keys.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include <cmath>

void LogInForm::build()
{
    AccountForm::build();
    const auto& texts = m_resources.texts;
    auto& subtitle = contents().add<Label>(m_resources.fonts, plainText(30), texts.get(LoginMessage::NOLVAR_LOGIN_SUBTITLE));
    subtitle.setWidth(errors().width());
    subtitle.setX(errors().x());
    subtitle.validate();

    const float width = std::floor(0.75f * usableWidth(m_resources)), left = roundHalfUp((size().width - width) / 2);
    auto& email = addField(LoginMessage::NOLVAR_LOGIN_EMAIL, FormField::Kind::Email, left, width);
    auto& password = addField(LoginMessage::NOLVAR_LOGIN_PASSWORD, FormField::Kind::Password, left, width);
    // This link lies behind the password field, so that the field gets the touch where both can be touched.
    auto& forgot
        = contents().insert(linkButton(m_resources, texts.get(LoginMessage::NOLVAR_LOGIN_FORGOT), plainText(24), 350), 0);
    forgot.validate();
    forgot.setX(left + width - forgot.width());
    forgot.on(TRIGGERED, lifetime(), [this] { dispatch(FORGOT); });

    float top = style().contentsTop;
    const float heights = subtitle.height() + errors().height() + email.height() + password.height() + PADDING + forgot.height();
    // There are three gaps: below the subtitle, the errors and the e-mail.
    const float gap = std::floor(std::min(2 * PADDING, (bottom() - top - heights) / 3));
    subtitle.setY(top);
    top = firstRow(top + subtitle.height() + gap, bottom(), heights - subtitle.height() + 2 * gap);
    for (Node* part : {static_cast<Node*>(&errors()), static_cast<Node*>(&email), static_cast<Node*>(&password)}) {
        part->setY(top);
        top += part->height() + gap;
    }
    forgot.setY(password.y() + password.height() + PADDING);

    email.setText(m_known.email);
    password.setText(m_known.password);
    connectForm(button(), {filled(email, texts), longEnough(password, texts)},
        [this](const std::string& fault) { errors().hint(fault); });
    button().on(TRIGGERED, lifetime(), [&] { dispatch(LOG_IN, {email.text(), password.text()}); });
}
