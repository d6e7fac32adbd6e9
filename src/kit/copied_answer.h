#pragma once
#include <optional>
#include <string>

struct Resources;

// Returns `answer` for a console command. If `parameter` is "q", the answer is also copied to the clipboard.
std::string copiedAnswer(const Resources& resources, std::string answer, const std::optional<std::string>& parameter);
