/*
 * Turns a message's text into its travelling form and back, with decode() undoing the steps of
 * encode() in reverse order. A step that fails ends the work with an empty result.
 */
#include "backend/protocol/message_codec.h"

#include "data/storage/crypto.h"
#include "runtime/util/gzip_compression.h"

namespace quarrytide {

std::string MessageCodec::getEncodeKey(std::string_view requestId, std::string_view encryptionKey)
{
    return std::string(requestId).append(encryptionKey);
}

std::optional<std::string> MessageCodec::encode(std::string_view plainText, std::string_view password)
{
    // Zipping comes first because encrypted bytes hardly shrink.
    const auto packed = GzipCompression::Zip(plainText);
    if (!packed) return std::nullopt;
    return Crypto::encode(*packed, password);
}

std::optional<std::string> MessageCodec::decode(std::string_view base64Text, std::string_view password)
{
    const auto packed = Crypto::decodeToBytes(base64Text, password);
    if (!packed) return std::nullopt;
    return GzipCompression::Unzip(*packed);
}

}
