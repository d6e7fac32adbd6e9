#pragma once
#include "services/rest/rest_values.h"

// Makes unique names, in the form of those that client sessions have.
namespace UID {
inline std::string createUID(const Clock& clock)
{
    return makeClientSession(clock);
}
}
