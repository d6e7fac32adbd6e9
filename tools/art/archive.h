#pragma once
#include <string>
#include <utility>
#include <vector>

// A ZIP archive of these files (name and content), stored as they are: pictures do not get smaller. Always the same
// bytes for the same files.
std::string archive(const std::vector<std::pair<std::string, std::string>>& files);
