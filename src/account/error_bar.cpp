#include "account/error_bar.h"
#include "account/art_names.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/text_formats.h"

void ErrorBar::build()
{
    auto& bar = add(panel(m_resources, Art::LOGIN_ERROR_BAR, Insets{3, 0, 3, 0}));
    bar.setWidth(usableWidth(m_resources) - 4 * PADDING);
    m_text = &add<TextBox>(m_resources, Size{bar.width() - 2 * PADDING, bar.height()}, plainText(24));
    m_text->setX(PADDING);
    setVisible(false);
}

void ErrorBar::show(const std::string& text)
{
    setVisible(!text.empty());
    if (!text.empty())
        m_text->setText(text);
    m_isHint = false;
}

void ErrorBar::hint(const std::string& text)
{
    if (text.empty() && !m_isHint)
        return;
    show(text);
    m_isHint = !text.empty();
}
