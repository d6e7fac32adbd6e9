#include "core/uncaught.h"
#include "core/log.h"

void reportUncaught(const char* error)
{
    // The log has what concerns the whole app under this name: see services/activation.cpp.
    Logger("ActivationManager").error("Uncaught error: {e}", {{"e", error}});
}
