#pragma once
#include "platform/disk_files.h"

// Where this program's files lie: those installed with it (launch parameter "package", else beside the program, else
// where the build makes them), and the person's own.
DiskFiles::Folders ownFolders(const std::vector<std::string>& arguments);
std::filesystem::path packageFolder(const std::vector<std::string>& arguments);
