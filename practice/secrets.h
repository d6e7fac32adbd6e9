#pragma once
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

// Functions for secrets, which must not be guessed or read back.
namespace practice {
enum class Base64 { Plain, Url }; // Url: with - and _, so that it may stand in an address

std::string base64(std::string_view bytes, Base64 kind);
std::string randomHex(std::size_t bytes = 16); // from the system's secure source, in hexadecimal digits
std::string digest(std::string_view text); // SHA-256
std::string signature(std::string_view text, std::string_view key); // HMAC-SHA-256 in base64

bool isSame(std::string_view a, std::string_view b); // its time does not tell where the texts differ, which would help to guess

// Returns a slow hash, which contains its own salt. The cost is ServerSettings::passwordCost.
std::string hashOfPassword(std::string_view password, std::uint64_t cost);
bool isPassword(std::string_view password, std::string_view hash, std::uint64_t cost);
}
