#include "lobby/collect_box.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/filters.h"
#include "kit/easy_button.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "lobby/art_names.h"
#include "lobby/text_keys.h"
#include "platform/platform.h"
#include "services/activation.h"
#include <fmt/format.h>

namespace {
// In milliseconds: how long the button shows its words or the amount, and how often the countdown looks at the clock
constexpr int SWAP = 3000, TICK = 250;
constexpr float BORDER = 5;
}

CollectBox::CollectBox(Resources& resources, LobbyCredits& credits)
    : m_resources(resources)
    , m_credits(credits)
    , m_timer(resources.platform.loop())
    , m_patience(resources.platform.loop())
{
    m_size = size(resources);
}

Size CollectBox::size(const Resources& resources)
{
    return resources.pick(Size{220, 50}, Size{220, 50}, Size{170, 25});
}

TextFormat CollectBox::format() const
{
    return m_resources.pick(boldText(18), boldText(18), plainText(10));
}

// In a web page the box has room for one line only.
std::string CollectBox::onOneLineInPage(std::string text) const
{
    if (m_resources.app.form == FormFactor::Web)
        std::replace(text.begin(), text.end(), '\n', ' ');
    return text;
}

void CollectBox::build()
{
    addButton();
    addCountdown();
    m_credits.on(LobbyCredits::CHANGED, lifetime(), [this] { update(); });
    m_resources.activation.on(Activation::STARTED, lifetime(), [this] { startAnew(); });
    m_resources.activation.on(Activation::STOPPED, lifetime(), [this] { m_timer.stop(); });
    m_button->setVisible(m_credits.waiting() > 0);
    startAnew();
}

void CollectBox::addButton()
{
    m_button = &add<EasyButton>(m_resources);
    m_button->setPanel(Art::BUTTON_LOBBY_TIMER, BORDER);
    m_button->setSkin(Look::Disabled, panel(m_resources, Art::BUTTON_LOBBY_TIMER, BORDER)).setEffect(recolour(-0.3f, -0.3f));
    m_button->setLayout({.left = BORDER, .right = BORDER});
    m_button->setText(format(), "");
    m_button->setSize(m_size.width, m_size.height);
    m_button->on(TRIGGERED, lifetime(), [this] { m_credits.collect(); });
}

void CollectBox::addCountdown()
{
    m_countdown = &add<Node>();
    m_countdown->add(panel(m_resources, Art::LOBBY_TIMER_BACKGROUND, BORDER)).setSize(m_size.width, m_size.height);
    m_time = &m_countdown->add<TextBox>(m_resources, Size{m_size.width - 2 * BORDER, m_size.height}, format());
    m_time->setX(BORDER);
}

void CollectBox::update()
{
    constexpr int Patience = 500; // milliseconds
    if (!m_credits.isCollecting()) {
        m_patience.stop();
        m_button->setEnabled(true);
    } else if (!m_patience.isRunning() && m_button->isEnabled()) {
        m_patience.once(Patience, [this] { m_button->setEnabled(false); });
    }
    const bool hasCredits = m_credits.waiting() > 0;
    if (hasCredits != m_button->isVisible()) {
        m_button->setVisible(hasCredits);
        startAnew();
    } else if (hasCredits) {
        showText();
    }
}

void CollectBox::startAnew()
{
    const bool hasCredits = m_button->isVisible();
    m_countdown->setVisible(!hasCredits);
    m_timer.stop();
    m_showsAmount = false;
    if (hasCredits)
        showText();
    else
        showTime();
    if (!m_resources.activation.isRunning())
        return;
    if (hasCredits)
        m_timer.every(SWAP, [this] {
            m_showsAmount = !m_showsAmount;
            showText();
        });
    else
        m_timer.every(TICK, [this] { showTime(); });
}

void CollectBox::showText()
{
    const auto words = onOneLineInPage(m_resources.texts.get(LobbyMessage::COLLECT_CREDITS));
    m_button->label()->setText(m_showsAmount ? moneyText(m_credits.waiting()) : words);
}

void CollectBox::showTime()
{
    const auto left = m_credits.secondsToNext();
    const auto digits = [](std::string_view name, std::int64_t number) {
        return std::pair{std::string(name), fmt::format("{:02}", number)};
    };
    m_time->setText(onOneLineInPage(m_resources.texts.get(LobbyMessage::COLLECT_CREDITS_TIMER,
        {digits(Placeholder::HOURS, left / 3600), digits(Placeholder::MINUTES, left / 60 % 60),
            digits(Placeholder::SECONDS, left % 60)})));
}
