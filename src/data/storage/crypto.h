#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace quarrytide {

// Enciphers and hashes text the way `openssl enc -aes-256-cbc -md md5 -a -A` does. Stored values and the backend rely
// on the format. It has no integrity check, so what decode gives may be anything. Any thread.
struct Crypto {
    struct EncodeParams {
        std::string Key; // 32 bytes
        std::string IV; // 16 bytes
    };

    static std::string encode(std::string_view plain, std::string_view password); // a fresh salt each time

    // None when the text can't be deciphered; the log tells of bad Base64 and of a wrong password.
    static std::optional<std::string> decodeToBytes(std::string_view text, std::string_view password);
    static std::optional<std::string> decode(std::string_view text, std::string_view password); // as valid UTF-8

    static EncodeParams deriveKey(std::string_view password, std::string_view salt);
    static std::string hash64(std::string_view text); // 28 characters of Base64
    static std::string toBase64(std::string_view bytes);
};

}
