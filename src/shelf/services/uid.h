#pragma once
#include "services/rest/rest_values.h"

namespace UID {
inline std::string createUID(const Clock& clock)
{
    return makeClientSession(clock);
}
}
