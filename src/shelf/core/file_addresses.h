#pragma once
#include <string>
#include <string_view>

// These functions take paths and web addresses alike.

// Both ignore what follows a "?".
std::string folderOf(std::string_view address); // with the closing "/"; a name without a folder gives "/"
std::string fileNameOf(std::string_view address);
// Turns "a/b/../c" into "a/c", and "/a/../c" into "/c". Only a folder with a "/" before it is left out, so "a/../c" and "../c"
// stay as they are. So does an address with "../" right after its host.
std::string withoutStepsUp(std::string_view address);

// Adds the version of a file to its address, so that no cache answers with another one. An address that names a version stays
// as it is.
std::string withVersion(std::string_view address, std::string_view version);
