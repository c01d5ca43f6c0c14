/*
 * Enciphers records and keeps them in KeyValue under hashed names. Writes draw rising numbers from
 * one counter, and store drops a write older than the newest one stored for its key. Asynchronous
 * writes that one frame makes to a key also share a FrameWrites, through which the last of them
 * stores for all and releases the waiting tasks. An empty stored text counts as no record.
 */
#include "data/storage/secured_key_value.h"

#include "data/json/game_settings.h"
#include "data/storage/crypto.h"

#include <atomic>
#include <map>
#include <memory>

namespace quarrytide {

namespace {
// The writes of one key that a frame has begun. Only the last of them is stored.
struct FrameWrites {
    int frame = Clock::frame();
    // Workers read the number too, so that they encipher nothing in vain.
    std::shared_ptr<std::atomic<int64_t>> last = std::make_shared<std::atomic<int64_t>>();
    // Set by the group's last write; the overtaken ones wait for it.
    Completion<> lastStored;
};

struct SecuredState {
    std::string _storage_key = GameSettings::text("storage", "placeholderSecret");
    const std::string storageKeySuffix = GameSettings::text("storage", "storageKeySuffix");
    const std::string dataKeySuffix = GameSettings::text("storage", "dataKeySuffix");
    // Storage keys already hashed. With an override the entry is named "key|secret", so that it
    // stays apart from the install's own.
    std::map<std::string, std::string> KeyCache;
    int64_t lastWrite = 0; // writes are numbered as they start
    std::map<std::string, int64_t> newestStored; // by storage key
    std::map<std::string, std::shared_ptr<FrameWrites>> frameWrites; // by storage key
};
PerRun<SecuredState> secured;

// A write that was overtaken changes nothing. While others keep coming, each one that is ready counts.
void store(const std::string& storageKey, int64_t write, std::string encoded)
{
    // An unknown key starts at 0, below the first write number, 1. If write 6 is stored before
    // write 5 is ready, 5 returns here; if 5 is ready first, both are stored in turn.
    int64_t& newest = secured->newestStored[storageKey];
    if (write < newest) return;
    newest = write;
    KeyValue::writeString(storageKey, std::move(encoded));
}

std::shared_ptr<FrameWrites> joinThisFrame(const std::string& storageKey, int64_t write)
{
    auto& writes = secured->frameWrites[storageKey];
    // A finished group can't be joined, even in the same frame: its completion is already set and
    // would release an overtaken write before the newer value is stored.
    if (!writes || writes->frame != Clock::frame() || writes->lastStored.done())
        writes = std::make_shared<FrameWrites>();
    *writes->last = write;
    return writes;
}
}

void SecuredKeyValue::init(const std::string& secret)
{
    if (secured->_storage_key == secret) return;
    secured->_storage_key = secret;
    // The cached names were hashed with the former secret.
    secured->KeyCache.clear();
}

std::string SecuredKeyValue::getStorageKey(const std::string& key, const Override& secret)
{
    auto& known = secured->KeyCache[secret ? key + '|' + *secret : key];
    if (known.empty()) known = Crypto::hash64(key + secret.value_or(secured->_storage_key) + secured->storageKeySuffix);
    return known;
}

std::string SecuredKeyValue::getDataKey(const std::string& key, const Override& secret)
{
    return key + secret.value_or(secured->_storage_key) + secured->dataKeySuffix;
}

void SecuredKeyValue::writeSimpleString(const std::string& key, std::string_view text, const Override& secret)
{
    writeEncodedString(key, Crypto::encode(text, getDataKey(key, secret)), secret);
}

void SecuredKeyValue::writeEncodedString(const std::string& key, std::string encoded, const Override& secret)
{
    // Takes a number like the asynchronous writes, so one that started earlier and is still with
    // its worker can't overwrite this value afterwards.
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
    // Storing an empty text, rather than removing the value, gives the deletion a write number. A
    // write still running from before can't bring the record back.
    writeEncodedString(key, {});
}

Task<> SecuredKeyValue::writeAsync(std::string key, JSONObject object, Override secret)
{
    const std::string storageKey = getStorageKey(key, secret);
    const int64_t write = ++secured->lastWrite;
    const auto writes = joinThisFrame(storageKey, write);
    try {
        const auto encoded = std::make_shared<std::string>(); // As the task's result, the long text would be copied.
        // Without an object no worker is needed: encoded stays empty, which erases the record. The
        // password is derived before the worker starts, so that the worker doesn't touch the
        // secured state.
        if (object)
            co_await onWorker([encoded, object = std::move(object), password = getDataKey(key, secret), write,
                                  last = writes->last]() mutable {
                const JSONObject json = std::move(object); // Freeing a large one is the worker's business too.
                if (*last == write) *encoded = Crypto::encode(json.ToString(), password);
            });
        // A later write may have joined while the worker ran. A worker that skipped its task left
        // encoded empty, but last only rises, so this check fails too and the empty text isn't
        // stored.
        if (*writes->last == write) store(storageKey, write, std::move(*encoded));
    } catch (const std::exception& error) {
        logException(error);
    }
    // This stands after the catch so that a failed last write still releases the tasks waiting for
    // it.
    if (*writes->last == write) writes->lastStored.set();
    co_await writes->lastStored;
}

void SecuredKeyValue::writeAsyncJsonLater(const std::string& key, const JSONObject& object, const Override& secret)
{
    forget(writeAsync(key, object, secret));
}

}
