/*
 * Enciphers text with a password and packs the result as Base64. Before encoding, the bytes are
 * the prefix, 8 bytes of salt and then the AES blocks; decoding takes the salt from there and
 * derives the same key and IV again. The helpers throw on failure: decodeToBytes() turns that into
 * a log entry and none, while encode() and the hashes let it reach the caller.
 */
#include "data/storage/crypto.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/text.h"

#include <algorithm>
#include <memory>
#include <stdexcept>

#include <openssl/evp.h>

namespace quarrytide {

namespace {
constexpr std::string_view AES_PREFIX = "Salted__";
constexpr size_t AES_KEY_SIZE = 32, AES_IV_SIZE = 16, saltSize = 8, blockSize = 16;
// 8 + 8 = 16 bytes, exactly one AES block. The size check in decodeToBytes() relies on that.
constexpr size_t headSize = AES_PREFIX.size() + saltSize;

unsigned char* bytesOf(std::string& text)
{
    return reinterpret_cast<unsigned char*>(text.data());
}
const unsigned char* bytesOf(std::string_view text)
{
    return reinterpret_cast<const unsigned char*>(text.data());
}
// These OpenSSL calls answer 1 for success; anything else throws with the name of the step.
void check(int result, const char* step)
{
    if (result != 1) throw std::runtime_error(step);
}

// Gives the raw bytes of the hash, not hex digits: 16 for MD5, 20 for SHA-1.
std::string digest(const EVP_MD* kind, std::string_view data)
{
    std::string result(static_cast<size_t>(EVP_MD_get_size(kind)), '\0');
    check(EVP_Digest(data.data(), data.size(), bytesOf(result), nullptr, kind, nullptr), "Can't hash");
    return result;
}

// White space may stand anywhere; the padding is required.
std::string fromBase64(std::string_view given)
{
    std::string text(given);
    std::erase_if(text, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
    // Counts from the first '=' to the end, or 0 without one. The checks below turn away a '='
    // with other characters after it, such as "ab=c".
    const size_t padding = text.size() - std::min(text.find('='), text.size());
    std::string bytes(text.size() / 4 * 3 + 1, '\0');
    const int size = text.size() % 4 || padding > 2 || (padding == 2 && text.back() != '=')
        ? -1
        : EVP_DecodeBlock(bytesOf(bytes), bytesOf(text), static_cast<int>(text.size()));
    if (size < 0) throw std::runtime_error("The text is not valid Base64");
    // EVP_DecodeBlock counts 3 bytes for every 4 characters, padding included. "TQ==" gives 3, and
    // taking off 2 leaves the single byte "M".
    bytes.resize(static_cast<size_t>(size) - padding);
    return bytes;
}

// The values are passed to OpenSSL as its flag, where 0 deciphers and 1 enciphers, so the order
// matters.
enum class Direction { Decrypt, Encrypt };

std::string aes(Direction direction, std::string_view input, const Crypto::EncodeParams& secret)
{
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(
        EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    check(EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, bytesOf(secret.Key), bytesOf(secret.IV),
              static_cast<int>(direction)),
        "Can't start the cipher");
    // Leaves room for the padding, which adds 1 to 16 bytes: 16 bytes of plain text become 32.
    std::string output(input.size() + blockSize, '\0');
    int written = 0, rest = 0;
    check(EVP_CipherUpdate(cipher.get(), bytesOf(output), &written, bytesOf(input), static_cast<int>(input.size())),
        "Can't run the cipher");
    // Writes the last block behind what the update has written. When deciphering, this is where
    // the padding is checked; a wrong key can still pass by chance.
    check(
        EVP_CipherFinal_ex(cipher.get(), bytesOf(output) + written, &rest), "The padding is damaged: wrong password?");
    output.resize(static_cast<size_t>(written + rest));
    return output;
}
}

Crypto::EncodeParams Crypto::deriveKey(std::string_view password, std::string_view salt)
{
    const std::string both = std::string(password).append(salt);
    // Each round hashes the digest before it together with password and salt; the first round has
    // no digest yet. Three rounds of 16 bytes give the 48 needed: the first two make the key, the
    // third the IV.
    std::string material, last;
    while (material.size() < AES_KEY_SIZE + AES_IV_SIZE) material += last = digest(EVP_md5(), last + both);
    return {material.substr(0, AES_KEY_SIZE), material.substr(AES_KEY_SIZE, AES_IV_SIZE)};
}

// A text of 5 bytes becomes one block of 16, then 32 bytes with the head, then 44 characters.
std::string Crypto::encode(std::string_view plain, std::string_view password)
{
    const std::string salt = randomBytes(saltSize);
    std::string all(AES_PREFIX);
    all += salt;
    all += aes(Direction::Encrypt, plain, deriveKey(password, salt));
    return toBase64(all);
}

std::optional<std::string> Crypto::decodeToBytes(std::string_view text, std::string_view password)
{
    try {
        const std::string all = fromBase64(text);
        // As the head is one block long, the whole size must be a multiple of 16 too: 32 passes,
        // while 16 and 40 are refused. This way out logs nothing.
        if (all.size() <= headSize || all.size() % blockSize) return std::nullopt;
        const std::string_view view = all;
        return aes(
            Direction::Decrypt, view.substr(headSize), deriveKey(password, view.substr(AES_PREFIX.size(), saltSize)));
    } catch (const std::exception& error) {
        logException(error);
        return std::nullopt;
    }
}

// Meant for text only, since the repair may change bytes; binary content needs decodeToBytes().
std::optional<std::string> Crypto::decode(std::string_view text, std::string_view password)
{
    std::optional<std::string> bytes = decodeToBytes(text, password);
    if (bytes) bytes = repairedUtf8(std::move(*bytes));
    return bytes;
}

std::string Crypto::toBase64(std::string_view bytes)
{
    // Four characters for each 3 bytes begun, plus one for the zero that EVP_EncodeBlock appends:
    // 20 bytes need 29. The resize then drops that zero.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<size_t>(EVP_EncodeBlock(bytesOf(text), bytesOf(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::string Crypto::hash64(std::string_view text)
{
    return toBase64(digest(EVP_sha1(), text));
}

}
