#pragma once
#include <memory>
#include <utility>

// A Lifetime belongs to an owner and ends with him. A callback that is bound to it does nothing afterwards, so nobody has to
// unregister by hand. A Lifetime costs nothing until somebody watches it.
class Lifetime {
public:
    Lifetime() = default;
    Lifetime(const Lifetime&) = delete;
    Lifetime& operator=(const Lifetime&) = delete;

    template <class Callback> auto bind(Callback callback) const
    {
        return [alive = watch(), callback = std::move(callback)](auto&&... args) mutable {
            if (!alive.expired())
                callback(std::forward<decltype(args)>(args)...);
        };
    }
    using Watch = std::weak_ptr<const char>; // expires when the lifetime ends
    Watch watch() const;
    bool hasEnded() const { return m_ended; }
    void end()
    {
        m_ended = true;
        m_alive.reset();
    }

private:
    mutable std::shared_ptr<const char> m_alive; // made by the first watch(); only whether it exists counts
    bool m_ended = false;
};
