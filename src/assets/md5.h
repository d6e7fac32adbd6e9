#pragma once
#include <string>
#include <string_view>

// 32 lower-case hexadecimal digits. For names of files only: it protects nothing.
std::string md5(std::string_view text);
