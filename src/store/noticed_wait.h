#pragma once
#include "core/resources.h"
#include "kit/opened.h"
#include "kit/popup.h"

// While this object exists, the player waits. After a moment, a notice tells the player why.
class NoticedWait final {
public:
    // `callOff` is called when the player closes the notice. Without `callOff` he waits on, but may do other things meanwhile.
    NoticedWait(
        Resources& resources, std::string_view text, std::function<void()> callOff = [] {});
    ~NoticedWait() { m_notice.close(); }
    NoticedWait(const NoticedWait&) = delete;
    const Lifetime& lifetime() const { return m_lifetime; }

private:
    Lifetime m_lifetime;
    Opened<Popup> m_notice;
};
