#include "model/message_types.h"

Record MessageTypes::Type::prepare(const void* request, int requestId) const
{
    if (sending)
        sending(request);
    return encodeAs(request, requestId);
}

std::string MessageTypes::Type::answer(const void* request, const ReplyEnvelope& envelope, const ReplyListener& tell) const
{
    const auto error = answerAs(*this, request, envelope, tell);
    if (!error.empty()) // a reply that cannot be read counts as a failed one
        answerAs(*this, request, {.errorText = error}, tell);
    return error;
}
