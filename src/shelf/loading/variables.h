#pragma once
#include <map>
#include <string>
#include <string_view>

// What a form sends: "name=value&other=1".
using Variables = std::map<std::string, std::string>;
std::string writeVariables(const Variables& variables);
Variables readVariables(std::string_view text);
