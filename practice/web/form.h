#pragma once
#include "practice/web/call.h"

namespace practice {
// A body of the kind multipart/form-data: its texts become members of the call's body, a file stands beside them.
bool isForm(const IncomingRequest& request);
void readForm(Call& call); // throws a CallFailure when it is none
}
