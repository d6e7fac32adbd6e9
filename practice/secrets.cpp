#include "practice/secrets.h"
#include "core/text.h"
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <stdexcept>
#include <vector>

namespace practice {
namespace {
constexpr std::size_t SALT_DIGITS = 32;

const unsigned char* bytesOf(std::string_view text)
{
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::string slowHash(std::string_view password, std::string_view salt, std::uint64_t cost)
{
    constexpr std::uint64_t BlockSize = 8, Threads = 1, MostMemory = 64 << 20;
    std::vector<unsigned char> hash(32);
    if (EVP_PBE_scrypt(password.data(), password.size(), bytesOf(salt), salt.size(), cost, BlockSize, Threads, MostMemory,
            hash.data(), hash.size())
        != 1)
        throw std::runtime_error("cannot hash a password");
    return hexadecimal(std::as_bytes(std::span(hash)));
}
}

std::string base64(std::string_view bytes, Base64 kind)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // four letters for three bytes, and a 0 that OpenSSL adds
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytesOf(bytes), static_cast<int>(bytes.size()));
    text.pop_back();
    if (kind == Base64::Url)
        for (auto& letter : text)
            letter = letter == '+' ? '-' : letter == '/' ? '_' : letter;
    return text;
}

std::string randomHex(std::size_t size)
{
    std::vector<unsigned char> bytes(size);
    if (RAND_bytes(bytes.data(), static_cast<int>(size)) != 1)
        throw std::runtime_error("no random numbers");
    return hexadecimal(std::as_bytes(std::span(bytes)));
}

std::string digest(std::string_view text)
{
    std::vector<unsigned char> hash(32);
    EVP_Digest(text.data(), text.size(), hash.data(), nullptr, EVP_sha256(), nullptr);
    return hexadecimal(std::as_bytes(std::span(hash)));
}

std::string signature(std::string_view text, std::string_view key)
{
    std::string hash(32, '\0');
    HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), bytesOf(text), text.size(),
        reinterpret_cast<unsigned char*>(hash.data()), nullptr);
    return base64(hash, Base64::Plain);
}

bool isSame(std::string_view a, std::string_view b)
{
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

std::string hashOfPassword(std::string_view password, std::uint64_t cost)
{
    const auto salt = randomHex(SALT_DIGITS / 2);
    return salt + slowHash(password, salt, cost);
}

bool isPassword(std::string_view password, std::string_view hash, std::uint64_t cost)
{
    if (hash.size() <= SALT_DIGITS)
        return false;
    const auto salt = hash.substr(0, SALT_DIGITS);
    return isSame(slowHash(password, salt, cost), hash.substr(SALT_DIGITS));
}
}
