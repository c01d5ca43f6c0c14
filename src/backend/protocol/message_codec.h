#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace quarrytide {

// What lies between a message's JSON text and the body that travels, in both directions: gzip, then the string cipher,
// which ends in Base64 text. Each attempt has a password of its own, used for its request and its reply. Any thread.
struct MessageCodec {
    static std::string getEncodeKey(std::string_view requestId, std::string_view encryptionKey);
    static std::optional<std::string> encode(std::string_view plainText, std::string_view password);
    static std::optional<std::string> decode(std::string_view base64Text, std::string_view password);
};

}
