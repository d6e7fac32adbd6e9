#pragma once
#include "platform/http.h"

struct HttpReports {
    Http::Done done;
    Http::Progress progress;
};

// A header's name and value, without the blanks around them; none when the line has no colon.
std::optional<std::pair<std::string, std::string>> splitHeader(std::string_view line);
