#include "poker/footer/win_meter.h"
#include "core/numbers.h"
#include "display/stage.h"
#include "poker/footer/footer_style.h"
#include "poker/text_keys.h"

WinMeter::WinMeter(const TableLook& look, float width)
    : m_look(look)
    , m_width(width)
    , m_amount(look.resources.stage.motion(), 0)
{
}

void WinMeter::build()
{
    m_meter = &add<Meter>(m_look, m_width);
    m_caption = &add(footerCaption(m_look, {m_width, m_meter->height()}, MeterPanelMessage::LABEL_WIN));
    m_doubleUp = &add<DoubleUpButton>(m_look, m_width);
    show();
}

void WinMeter::show()
{
    m_meter->setAmount(m_amount.value());
    m_doubleUp->setAmount(cappedProduct(2, m_amount.value()));
}

void WinMeter::setAmount(std::int64_t hundredths, Change change)
{
    if (hundredths == m_amount.target())
        return;
    if (change == Change::Jump) {
        m_amount.jumpTo(hundredths);
        return show();
    }
    m_amount.rollTo(hundredths, {[this] { show(); }});
}

void WinMeter::setDoubleUpOffered(bool offered)
{
    m_meter->setVisible(!offered);
    m_caption->setVisible(!offered);
    m_doubleUp->setOffered(offered);
}
