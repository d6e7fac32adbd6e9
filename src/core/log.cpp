#include "core/log.h"

Logger::Logger(std::string category_, std::string subcategory_) : category(std::move(category_)), subcategory(std::move(subcategory_)) {}
void Logger::log(LogLevel, std::string_view, LogValues) const {}
