#pragma once
#include <filesystem>

class TemporaryFolder {
public:
    TemporaryFolder();
    ~TemporaryFolder();
    std::filesystem::path path;
};
