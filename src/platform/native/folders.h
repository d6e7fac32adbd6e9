#pragma once
#include "platform/disk_files.h"

// ownFolders() returns where this program's files are: the installed ones and the person's own. packageFolder() returns the
// folder of the installed ones: the launch parameter "package", else the one beside the program, else the one that the build
// makes.
DiskFiles::Folders ownFolders(const std::vector<std::string>& arguments);
std::filesystem::path packageFolder(const std::vector<std::string>& arguments);
