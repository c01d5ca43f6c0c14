#include "data/storage/secured_key_value.h"

#include "data/json/game_settings.h"
#include "data/storage/crypto.h"

#include <map>

namespace quarrytide {

namespace {
struct SecuredState {
    std::string storageKey = GameSettings::text("storage", "placeholderSecret");
    const std::string storageKeySuffix = GameSettings::text("storage", "storageKeySuffix");
    const std::string dataKeySuffix = GameSettings::text("storage", "dataKeySuffix");
    std::map<std::string, std::string> keyCache;
    int64_t lastWrite = 0; // writes are numbered as they start
    std::map<std::string, int64_t> newestStored; // by storage key
};
PerRun<SecuredState> secured;

// A write that was overtaken changes nothing. While others keep coming, each one that is ready counts.
void store(const std::string& storageKey, int64_t write, std::string encoded)
{
    int64_t& newest = secured->newestStored[storageKey];
    if (write < newest) return;
    newest = write;
    KeyValue::writeString(storageKey, std::move(encoded));
}
}

void SecuredKeyValue::init(const std::string& secret)
{
    if (secured->storageKey == secret) return;
    secured->storageKey = secret;
    secured->keyCache.clear();
}

std::string SecuredKeyValue::getStorageKey(const std::string& key, const Override& secret)
{
    auto& known = secured->keyCache[secret ? key + '|' + *secret : key];
    if (known.empty()) known = Crypto::hash64(key + secret.value_or(secured->storageKey) + secured->storageKeySuffix);
    return known;
}

std::string SecuredKeyValue::getDataKey(const std::string& key, const Override& secret)
{
    return key + secret.value_or(secured->storageKey) + secured->dataKeySuffix;
}

void SecuredKeyValue::writeSimpleString(const std::string& key, std::string_view text, const Override& secret)
{
    writeEncodedString(key, Crypto::encode(text, getDataKey(key, secret)), secret);
}

void SecuredKeyValue::writeEncodedString(const std::string& key, std::string encoded, const Override& secret)
{
    store(getStorageKey(key, secret), ++secured->lastWrite, std::move(encoded));
}

std::string SecuredKeyValue::readSimpleStringEncoded(const std::string& key, const Override& secret)
{
    return KeyValue::readString(getStorageKey(key, secret));
}

std::optional<std::string> SecuredKeyValue::readSimpleString(
    const std::string& key, std::optional<std::string> absent, const Override& secret)
{
    const std::string stored = readSimpleStringEncoded(key, secret);
    if (stored.empty()) return absent;
    auto text = Crypto::decode(stored, getDataKey(key, secret));
    return text && !text->empty() ? text : absent;
}

void SecuredKeyValue::deleteKey(const std::string& key)
{
    writeEncodedString(key, {});
}

Task<> SecuredKeyValue::writeAsync(std::string key, JSONObject object, Override secret)
{
    try {
        const std::string storageKey = getStorageKey(key, secret);
        const int64_t write = ++secured->lastWrite;
        std::string encoded;
        if (object)
            encoded = co_await onWorker([object = std::move(object), password = getDataKey(key, secret)] {
                return Crypto::encode(object.ToString(), password);
            });
        store(storageKey, write, std::move(encoded));
    } catch (const std::exception& error) {
        logException(error);
    }
}

void SecuredKeyValue::writeAsyncJsonLater(const std::string& key, const JSONObject& object, const Override& secret)
{
    forget(writeAsync(key, object, secret));
}

}
