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
    m_shown = text;
    hint("");
}

void ErrorBar::hint(const std::string& text)
{
    const auto& seen = text.empty() ? m_shown : text;
    setVisible(!seen.empty());
    if (m_hidden)
        m_hidden->setVisible(seen.empty());
    if (!seen.empty())
        m_text->setText(seen);
}
