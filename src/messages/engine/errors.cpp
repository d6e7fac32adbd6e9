#include "messages/engine/errors.h"
#include "wire/envelope.h"

std::string errorName(int code)
{
    switch (code) {
#define ERROR_NAME(name, code)                                                                                                   \
    case code:                                                                                                                   \
        return #name;
        ENGINE_ERRORS(ERROR_NAME)
        CASINO_ERRORS(ERROR_NAME)
#undef ERROR_NAME
    default:
        return code == Response::NO_CODE ? "" : std::to_string(code);
    }
}
