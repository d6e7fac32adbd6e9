#pragma once
#include "platform/disk_files.h"

// Returns where this program's files are: the installed ones and the person's own. Each clone of the project has a player of its
// own: the launch parameter "clone" names the folder of one that is not the first.
DiskFiles::Folders ownFolders(const std::vector<std::string>& arguments);
// Returns the folder of the installed files: the one that the launch parameter "package" names, else the one beside the program,
// else the one that the build makes.
std::filesystem::path packageFolder(const std::vector<std::string>& arguments);
