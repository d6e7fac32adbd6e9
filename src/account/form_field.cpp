#include "account/form_field.h"
#include "account/art_names.h"
#include "account/text_keys.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include <algorithm>

FormField::FormField(Resources& resources, float width, std::string title, Kind kind, const Look& look, float extraGap)
    : m_resources(resources)
    , m_title(std::move(title))
    , m_kind(kind)
    , m_look(look)
{
    m_size = {width, look.titleHeight + extraGap + look.gap + look.inputHeight};
}

void FormField::build()
{
    auto& title = add<TextBox>(
        m_resources, Size{m_size.width, m_look.titleHeight}, plainText(m_look.titleSize, 0xFFFFFF, Align::Left), m_title);
    title.setVerticalAlign(VerticalAlign::Bottom);

    const auto kind = m_kind == Kind::Email ? TextInputKind::Email
        : m_kind == Kind::Password          ? TextInputKind::Password
                                            : TextInputKind::Default;
    constexpr float PanelEdge = 10;
    m_input = &add(textField(m_resources, plainText(m_look.inputSize, 0xFFFFFF, Align::Left), kind, Art::LOGIN_INPUT_BG,
        PanelEdge, m_resources.skin.colour("NolvarInputOutline")));
    m_input->setPadding({PADDING, PADDING, PADDING, PADDING});
    m_input->setSize(m_size.width, m_look.inputHeight);
    m_input->setY(m_size.height - m_look.inputHeight);
    if (m_kind == Kind::Password)
        m_input->setLimit(PasswordLength::MOST);
    // Nobody sees or types these blanks and marks of a text's direction, which come with pasted text.
    if (m_kind == Kind::Email)
        m_input->refuse(U"\u00A0\u200B\u200E\u200F\u202A\u202C\uFEFF");
}

bool isLongEnough(std::string_view password)
{
    const auto isFirstByte = [](char c) { return (c & 0xC0) != 0x80; }; // of a character in UTF-8
    return std::count_if(password.begin(), password.end(), isFirstByte) >= PasswordLength::LEAST;
}

float firstRow(float top, float bottom, float height)
{
    constexpr float FreeBelowRows = 125; // Half of what is free beyond this goes above the rows.
    return top + std::floor(std::max(0.f, bottom - top - height - FreeBelowRows) / 2);
}

std::unique_ptr<Button> submitButton(Resources& resources, std::string_view text)
{
    auto button = textButton(resources, resources.texts.get(text), 28);
    button->setSize(300, 50);
    return button;
}

FormEntry filled(const FormField& field, const Texts& texts)
{
    return {field.input(), [&field] { return !field.text().empty(); },
        texts.get(LoginMessage::MISSING, {{std::string(Placeholder::FIELD), field.title()}})};
}

FormEntry longEnough(const FormField& password, const Texts& texts)
{
    return {password.input(), [&password] { return isLongEnough(password.text()); },
        texts.get(LoginMessage::NOLVAR_CREATE_PASSWORD_INFO)};
}

FormEntry repeated(const FormField& password, const FormField& again, const Texts& texts)
{
    return {again.input(), [&] { return again.text() == password.text(); }, texts.get(LoginMessage::PASSWORDS_DIFFER)};
}
