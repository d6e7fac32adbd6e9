#pragma once
#include "practice/web/call.h"

namespace practice {
// These read a body of the kind multipart/form-data. Its texts become members of the call's body, and its file becomes the
// call's file.
bool isForm(const IncomingRequest& request);
void readForm(Call& call); // throws a CallFailure if the body is no form
}
