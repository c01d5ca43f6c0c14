/*
 * Makes random ids and secrets, and signs player ids into tokens. A token is the id, a dot and a
 * seal computed from id and secret, so no token has to be stored: playerOfToken() computes the
 * seal again and compares. The same player and secret give the same token, and with another secret
 * it no longer fits.
 */
#include "standin/identity.h"

#include "engine/core/random.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

namespace quarrytide {

std::string newId()
{
    return newGuid().toString();
}

std::string newShortId()
{
    constexpr std::string_view letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    std::string id = randomBytes(8);
    // The 32 letters divide the 256 values of a byte evenly, so each is equally likely; byte 200
    // gives 200 % 32 = 8, a J.
    for (char& letter : id) letter = letters[static_cast<unsigned char>(letter) % letters.size()];
    return id;
}

static std::string hexadecimal(const void* bytes, size_t count)
{
    std::string text;
    for (size_t i = 0; i < count; ++i) {
        const unsigned char byte = static_cast<const unsigned char*>(bytes)[i];
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

std::string newSecret()
{
    return hexadecimal(randomBytes(32).data(), 32);
}

static std::string seal(const std::string& player, const std::string& secret)
{
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    HMAC(EVP_sha256(), secret.data(), static_cast<int>(secret.size()),
        reinterpret_cast<const unsigned char*>(player.data()), player.size(), bytes, &size);
    return hexadecimal(bytes, size);
}

std::string accessToken(const std::string& player, const std::string& secret)
{
    return player + "." + seal(player, secret);
}

std::string playerOfToken(const std::string& token, const std::string& secret)
{
    // The first dot ends the id, so an id must not contain one.
    const size_t dot = token.find('.');
    if (dot == token.npos) return {};
    const std::string player = token.substr(0, dot);
    return isSameSecret(token.substr(dot + 1), seal(player, secret)) ? player : std::string();
}

bool isSameSecret(std::string_view a, std::string_view b)
{
    // The sizes come first, because CRYPTO_memcmp reads the same number of bytes from both.
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

}
