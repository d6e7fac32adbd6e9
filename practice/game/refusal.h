#pragma once
#include "messages/engine/errors.h"
#include <exception>

namespace practice {
// Thrown while a request is carried out. The request fails with this code, and nothing that it has changed is saved.
struct Refusal final : std::exception {
    explicit Refusal(int code_)
        : code(code_)
    {
    }
    const char* what() const noexcept override { return "refused"; }
    int code;
};
}
