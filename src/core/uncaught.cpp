#include "core/uncaught.h"
#include "core/log.h"

void reportUncaught(const char* error)
{
    Logger("ActivationManager").error("Uncaught error: {e}", {{"e", error}});
}
