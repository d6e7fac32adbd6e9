#pragma once
#include <string>
#include <string_view>

// These functions take paths and web addresses alike, and ignore what follows a "?".
std::string folderOf(std::string_view address); // with the closing "/"; a name without a folder gives "/"
std::string fileNameOf(std::string_view address);
std::string_view hostOf(std::string_view address); // "games.example" of "https://games.example:8080/poker/"
// Turns "a/b/../c" into "a/c", and "/a/../c" into "/c". Only a folder with a "/" before it is left out, so "a/../c" and "../c"
// stay as they are. So does an address with "../" right after its host.
std::string withoutStepsUp(std::string_view address);

// Adds the version of a file to its address, so that no cache answers with another one. An address that names a version stays
// as it is.
std::string withVersion(std::string_view address, std::string_view version);

// Escapes everything but letters, digits and "-._~", for one piece of a path or for a name or value of a query.
std::string percentEncoded(std::string_view text);
// Makes an address that opens a new mail. An empty subject or body is left out.
std::string mailAddress(std::string_view to, std::string_view subject, std::string_view body = {});
