#include "poker/paytable/small_card.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/pictures.h"
#include "platform/platform.h"
#include "poker/table/card_front.h"
#include "poker/table_art_names.h"

SmallCard::SmallCard(const TableLook& look, int card)
    : m_look(look)
    , m_card(card)
    , m_wait(look.resources.platform.loop())
{
}

void SmallCard::build()
{
    constexpr float Border = 3;
    const auto& frame = add(picture(m_look.resources, TableArt::PAYTABLE_INTERACTIVE_CARD_OUTLINE));
    auto& face = add<CardFront>(m_look, CardFront::Shadow::No);
    face.setCard(m_card);
    face.setScale((frame.height() - 2 * Border) / face.height());
    face.setPosition(roundHalfUp((frame.width() - face.width()) / 2), roundHalfUp((frame.height() - face.height()) / 2));
}

void SmallCard::wait(int milliseconds, Loop::Task then)
{
    m_wait.once(milliseconds, lifetime().bind(std::move(then)));
}

void SmallCard::slideTo(float y, std::function<void()> then, double delay)
{
    m_slide.emplace();
    m_look.resources.stage.motion().tween(
        *m_slide, {.seconds = 0.5, .delay = delay, .ease = Ease::BackInOut}, this->y(), y, [this](float step) { setY(step); },
        lifetime().bind(std::move(then)));
}
