#pragma once
#include "services/rest/rest_values.h"

// Makes unique names.
namespace UID {
inline std::string createUID(const Clock& clock)
{
    return makeClientSession(clock);
}
}
