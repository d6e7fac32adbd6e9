#pragma once
#include <optional>
#include <string>

struct Resources;

// What a console command answers; with the parameter "q" it is copied to the clipboard, too.
std::string copiedAnswer(const Resources& resources, std::string answer, const std::optional<std::string>& parameter);
