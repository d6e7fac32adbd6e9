#include "kit/copied_answer.h"
#include "core/console.h"
#include "core/resources.h"
#include "platform/platform.h"

std::string copiedAnswer(const Resources& resources, std::string answer, const std::optional<std::string>& parameter)
{
    if (parameter == "q") {
        resources.console.addMessage("Return text copied to clipboard.");
        resources.platform.window().setClipboard(answer);
    } else if (parameter && !parameter->empty()) {
        resources.console.addMessage("Unknown parameter '" + *parameter + "', did you mean to use 'q' for copy to clipboard?");
    }
    return answer;
}
