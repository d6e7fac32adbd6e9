#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "shelf/purchases/purchase_interfaces.h"

// Asks about one purchase again and again until the answer is yes or no.
class PollingPurchaseValidation final {
public:
    static constexpr int DELAY = 5000; // ms
    static constexpr int FOREVER = -1;
    using Done = std::function<void(const VTPurchase&)>; // which may destroy this object

    // `delay` is the time between an answer and the next attempt. At most `retries` attempts follow the first.
    PollingPurchaseValidation(IPurchaseValidator& validator, Loop& loop, int delay = DELAY, int retries = FOREVER)
        : m_validator(validator)
        , m_delay(delay)
        , m_retries(retries)
        , m_timer(loop)
    {
    }
    // These return whether they had something to do.
    bool start(VTPurchase purchase, Done succeeded, Done failed);
    // An attempt that is under way may still succeed. Whoever does not wait for it hears nothing more.
    bool stop(bool waitForResponse = true);
    bool pause();
    bool resume();
    bool running() const { return m_state == State::Running; }
    bool paused() const { return m_state == State::Paused; }

private:
    enum class State { Idle, Running, Paused, Stopping }; // Stopping: the next answer is the last
    void attempt();
    void answered(const VTPurchase& purchase, VTPurchaseValidationResult result);
    void waitForNext();
    void finish(bool success, const VTPurchase& purchase);
    void shutDown();

    Logger m_log{"PollingPurchaseValidation"};
    IPurchaseValidator& m_validator;
    const int m_delay, m_retries;
    Timer m_timer;
    State m_state = State::Idle;
    std::optional<Lifetime> m_run; // as long as somebody waits for the answer
    VTPurchase m_purchase;
    Done m_succeeded, m_failed;
    int m_pendingAnswers = 0; // how often the answer was neither yes nor no
    bool m_awaitsNextAttempt = false; // true from an answer that was neither yes nor no until the next attempt
};
