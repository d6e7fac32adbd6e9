#include "account/account_form.h"
#include "account/brand_title.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"

void AccountForm::build()
{
    FullscreenPopup::build();
    constexpr float LineHeight = 1.5f; // of the font's size
    auto& title = contents().add<FitBox>(textWidth(), LineHeight * style().titleSize, Align::Center, VerticalAlign::Top);
    title.fit<BrandTitle>(m_resources, style(), m_resources.texts.get(m_titleKey));
    title.setPosition(roundHalfUp((size().width - title.width()) / 2), style().titleTop);

    m_errors = &contents().add<ErrorBar>(m_resources);
    m_errors->setX(roundHalfUp((size().width - m_errors->width()) / 2));

    m_button = &contents().add(submitButton(m_resources, m_buttonKey));
    m_button->setPosition(roundHalfUp((size().width - m_button->width()) / 2), size().height - 2 * PADDING - m_button->height());
}

FormField& AccountForm::addField(std::string_view title, FormField::Kind kind, float x, float width, float extraGap)
{
    auto& field = contents().add<FormField>(m_resources, width, m_resources.texts.get(title), kind, FormField::LARGE, extraGap);
    field.setX(x);
    return field;
}

float AccountForm::bottom() const
{
    return m_button->y() - 2 * PADDING;
}
