#include "shelf/purchases/polling_purchase_validation.h"

bool PollingPurchaseValidation::start(VTPurchase purchase, Done succeeded, Done failed)
{
    if (m_state != State::Idle)
        return false;
    m_state = State::Running;
    m_run.emplace();
    m_purchase = std::move(purchase);
    m_succeeded = std::move(succeeded);
    m_failed = std::move(failed);
    m_pendingAnswers = 0;
    attempt();
    return true;
}

void PollingPurchaseValidation::attempt()
{
    m_awaitsNextAttempt = false;
    m_validator.validate(m_purchase,
        m_run->bind([this](const VTPurchase& purchase, VTPurchaseValidationResult result) { answered(purchase, result); }));
}

void PollingPurchaseValidation::answered(const VTPurchase& purchase, VTPurchaseValidationResult result)
{
    if (result != VTPurchaseValidationResult::Pending) {
        const bool success = result == VTPurchaseValidationResult::Success;
        if (!success && result != VTPurchaseValidationResult::Failed)
            m_log.error("Failed to handle validation result: {result} for purchase: {id}",
                {{"result", static_cast<int>(result)}, {"id", purchase.productId}});
        return finish(success, purchase);
    }
    if (m_state == State::Stopping || (m_retries >= 0 && m_pendingAnswers++ >= m_retries))
        return finish(false, purchase);
    m_awaitsNextAttempt = true;
    waitForNext();
}

void PollingPurchaseValidation::waitForNext()
{
    if (m_awaitsNextAttempt && running())
        m_timer.once(m_delay, [this] { attempt(); });
}

// The callback may start with another purchase here, or destroy this object.
void PollingPurchaseValidation::finish(bool success, const VTPurchase& purchase)
{
    const auto done = success ? std::move(m_succeeded) : std::move(m_failed);
    const auto answer = purchase;
    shutDown();
    done(answer);
}

void PollingPurchaseValidation::shutDown()
{
    m_state = State::Idle;
    m_timer.stop();
    m_run.reset();
    m_awaitsNextAttempt = false;
    m_succeeded = m_failed = nullptr;
}

bool PollingPurchaseValidation::stop(bool waitForResponse)
{
    if (!running() && !paused())
        return false;
    const bool noAnswerComes = paused() && m_awaitsNextAttempt; // the pause has stopped the timer of the next attempt
    m_state = State::Stopping;
    if (!waitForResponse)
        shutDown();
    else if (noAnswerComes)
        finish(false, m_purchase);
    return true;
}

bool PollingPurchaseValidation::pause()
{
    if (!running())
        return false;
    m_state = State::Paused;
    m_timer.stop();
    return true;
}

bool PollingPurchaseValidation::resume()
{
    if (!paused())
        return false;
    m_state = State::Running;
    waitForNext();
    return true;
}
