#include "account/change_password_form.h"
#include "account/text_keys.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include <cmath>

namespace {
Label& addText(Resources& resources, Node& parent, std::string_view key, TextFormat format, Point place, float width)
{
    auto& text = parent.add<Label>(resources.fonts, std::move(format), resources.texts.get(key));
    text.setWidth(width);
    text.setPosition(place.x, place.y);
    text.setEffect(dropShadow());
    text.validate();
    return text;
}
}

ChangePasswordForm::ChangePasswordForm(Resources& resources)
    : BandPopup(resources, resources.texts.get(LoginMessage::LOGIN_TITLE))
{
}

void ChangePasswordForm::build()
{
    BandPopup::build();
    m_errors = &contents().add<ErrorBar>(m_resources);
    const float left = roundHalfUp((size().width - m_errors->width()) / 2);
    auto& subtitle = addText(m_resources, contents(), LoginMessage::NOLVAR_CHANGEPW_SUBTITLE, boldText(30),
        {left, band().y() + 3 * PADDING}, m_errors->width());
    m_errors->setPosition(left, roundHalfUp(subtitle.y() + (subtitle.height() - m_errors->height()) / 2));
    m_errors->hideWhileShown(subtitle);

    m_button = &contents().add(submitButton(m_resources, LoginMessage::NOLVAR_CHANGEPW_BUTTON));
    m_button->setPosition(
        roundHalfUp((size().width - m_button->width()) / 2), band().y() + band().height() - 3 * PADDING - m_button->height());
    addFields(subtitle.y() + subtitle.height());
}

void ChangePasswordForm::addFields(float top)
{
    const float width = std::floor(0.75f * usableWidth(m_resources)), left = roundHalfUp((size().width - width) / 2);
    const auto add = [&](std::string_view title) -> FormField& {
        return contents().add<FormField>(
            m_resources, width, m_resources.texts.get(title), FormField::Kind::Password, FormField::SMALL);
    };
    auto& current = add(LoginMessage::NOLVAR_CHANGEPW_PW_CURRENT);
    auto& wanted = add(LoginMessage::NOLVAR_CHANGEPW_PW_NEW);
    auto& again = add(LoginMessage::NOLVAR_CHANGEPW_PW_NEW_CONFIRM);
    const auto fields = {&current, &wanted, &again};
    const float height = current.height();
    // Three fields need four gaps: there is also one above them and one below them.
    const float gap = std::floor(std::min(2 * PADDING, (m_button->y() - top - 3 * height) / 4));
    top = firstRow(top, m_button->y(), 3 * height + 4 * gap);
    for (auto* field : fields) {
        field->setPosition(left, top + gap);
        top += gap + height;
    }
    const auto& texts = m_resources.texts;
    connectForm(*m_button, {filled(current, texts), longEnough(wanted, texts), repeated(wanted, again, texts)},
        [this](const std::string& fault) { m_errors->hint(fault); });
    m_button->on(TRIGGERED, lifetime(), [&] { dispatch(SUBMIT, {current.text(), wanted.text()}); });
}

// A busy form can be left: the player hears later what has become of his new password.
void ChangePasswordForm::setBusy(bool busy)
{
    contents().setTouchable(!busy);
    m_button->setEnabled(!busy); // after an answer the fields are still valid, or they could not have been sent
}

PasswordChanged::PasswordChanged(Resources& resources)
    : BandPopup(resources, resources.texts.get(LoginMessage::LOGIN_TITLE))
{
}

void PasswordChanged::build()
{
    BandPopup::build();
    const float width = usableWidth(m_resources) - 4 * PADDING, left = roundHalfUp((size().width - width) / 2);
    const auto& subtitle = addText(
        m_resources, contents(), LoginMessage::NOLVAR_CHANGEPW_SUBTITLE, boldText(30), {left, band().y() + 3 * PADDING}, width);
    addText(m_resources, contents(), LoginMessage::NOLVAR_CHANGEPW_SUCCESS, plainText(30),
        {left, subtitle.y() + subtitle.height() + 2 * PADDING}, width);

    auto& ok = contents().add(okButton(m_resources));
    ok.validate();
    ok.setPosition(roundHalfUp((size().width - ok.width()) / 2), band().y() + band().height() - 3 * PADDING - ok.height());
    ok.on(TRIGGERED, lifetime(), [this] { closeUnlessBusy(); });
}
