#include "poker/text_keys.h"

std::string PaylineMessage::handName(int payline)
{
    return "Paylines.Message" + std::to_string(payline);
}
std::string PaylineMessage::handName(int payline, int columns)
{
    return handName(payline) + "." + std::to_string(columns);
}
