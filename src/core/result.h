#pragma once
#include <optional>
#include <string>
#include <utility>

struct Failure {
    std::string reason; // in words, for the log
    bool isRefusal = false; // the other side has understood and says no, so asking again does not help
};
struct Success { };

// The result of something that can fail through no fault of ours: a value, or the reason why there is none. It is a
// std::optional that the caller must look at.
template <class Value = Success> class [[nodiscard]] Result : public std::optional<Value> {
public:
    Result(Value value)
        : std::optional<Value>(std::in_place, std::move(value))
    {
    }
    Result(Failure failure)
        : m_error(std::move(failure.reason))
        , m_isRefused(failure.isRefusal)
    {
    }
    const std::string& error() const { return m_error; } // empty when there is a value
    bool isRefused() const { return m_isRefused; }

private:
    std::string m_error;
    bool m_isRefused = false;
};
