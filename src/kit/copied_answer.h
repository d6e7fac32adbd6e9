#pragma once
#include "core/resources.h"
#include "platform/platform.h"
#include <optional>
#include <string>

// What a console command answers that takes "q" to copy its answer to the clipboard.
inline std::string copiedAnswer(Resources& resources, const std::string& text, const std::optional<std::string>& parameter)
{
    if (!parameter)
        return text;
    if (*parameter != "q")
        return text + "\nUnknown parameter '" + *parameter + "', did you mean to use 'q' for copy to clipboard?";
    resources.platform.device().copyToClipboard(text);
    return text + "\nReturn text copied to clipboard.";
}
