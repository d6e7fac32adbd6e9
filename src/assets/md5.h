#pragma once
#include <string>
#include <string_view>

// Returns 32 lower-case hexadecimal digits. Use it only for names of files, since it protects nothing.
std::string md5(std::string_view text);
