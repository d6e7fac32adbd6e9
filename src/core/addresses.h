#pragma once
#include <string>
#include <string_view>

// For paths and web addresses alike. What follows a "?" is no part of the name.
std::string folderOf(std::string_view address); // with the closing "/"
std::string fileNameOf(std::string_view address);
std::string_view hostOf(std::string_view address); // "games.example" of "https://games.example:8080/poker/"
// "a/b/../c" is "a/c". A step up that nothing stands before stays, with all that follows.
std::string withoutStepsUp(std::string_view path);

// Asks for one version of a file, so that no cache answers with another. Once: an address that names a version keeps it.
std::string withVersion(std::string_view address, std::string_view version);

// For one piece of a path, or for a name or value of a query: everything but letters, digits and "-._~" is escaped.
std::string percentEncoded(std::string_view text);
// Opens a new message; what is empty is left out.
std::string mailAddress(std::string_view to, std::string_view subject, std::string_view body = {});
