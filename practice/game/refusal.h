#pragma once
#include "messages/engine/errors.h"

namespace practice {
// Thrown while a request is carried out: it fails with this code, and nothing that it did stays.
struct Refusal {
    int code;
};
}
