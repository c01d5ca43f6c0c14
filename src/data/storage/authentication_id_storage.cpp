/*
 * Keeps an id in two places: the preferences under its plain key, and a persistent store behind a
 * provider. The provider is picked anew on each call: files when there is a persistent folder,
 * otherwise the preferences again under a prefixed key. Reading compares the copies and repairs
 * them; saving and deleting touch both.
 */
#include "data/storage/authentication_id_storage.h"

#include "data/storage/file_provider.h"
#include "data/storage/key_value.h"
#include "engine/core/log.h"
#include "engine/files/files.h"

namespace quarrytide {

namespace {
std::string persistentKey(const std::string& key)
{
    // "userId" becomes "persistent.userId", which keeps this copy apart from the one that
    // AuthenticationIdStorage stores under the plain key.
    return std::string(FallbackProvider::PREFIX) + '.' + key;
}
}

std::string FallbackProvider::getValue(const std::string& key)
{
    if (reportError) logError("[PersistentStorage] getValue(" + key + ") not available. Fallback to KeyValue");
    return KeyValue::readString(persistentKey(key));
}

bool FallbackProvider::setValue(const std::string& key, const std::string& value)
{
    if (reportError) logError("[PersistentStorage] setValue(" + key + ") not available. Fallback to KeyValue");
    KeyValue::writeString(persistentKey(key), value);
    return KeyValue::flush();
}

std::unique_ptr<IPersistentStorageProvider> PersistentStorage::getProvider()
{
    if (Files::persistentFolder().empty()) return std::make_unique<FallbackProvider>(true);
    return std::make_unique<FileProvider>(Files::persistentFolder());
}

std::string PersistentStorage::getValue(const std::string& key)
{
    return getProvider()->getValue(key);
}
bool PersistentStorage::setValue(const std::string& key, const std::string& value)
{
    return getProvider()->setValue(key, value);
}

std::optional<std::string> AuthenticationIdStorage::readAndSyncUserId(const std::string& key)
{
    const std::string persistent = PersistentStorage::getValue(key), local = KeyValue::readString(key);
    const bool isMissing = persistent.empty();
    // An empty text counts as missing. Persistent "A" with local "B" gives "A"; persistent empty
    // with local "B" gives "B"; two empty ones give none.
    const std::string& winner = isMissing ? local : persistent;
    const std::string& other = isMissing ? persistent : local;
    if (winner.empty()) return {};
    if (winner != other) {
        const auto reason =
            isMissing ? "persistentId is missing. Syncing " : "LocalId does not match persistent syncing ";
        logWarning(reason + masked(winner) + "=>" + masked(other));
        // Writes both copies, though one of them has the value already. The result is not looked
        // at: the caller gets the winner even if storing it failed.
        saveUserId(key, winner);
    }
    return winner;
}

bool AuthenticationIdStorage::saveUserId(const std::string& key, const std::string& value)
{
    const bool isPersistent = PersistentStorage::setValue(key, value);
    KeyValue::writeString(key, value);
    // flush() stands first on purpose: the other way round, a successful persistent write would
    // short-circuit it and leave the preferences unflushed.
    return KeyValue::flush() || isPersistent;
}

void AuthenticationIdStorage::deleteUserId(const std::string& key)
{
    // Both copies have to go, since readAndSyncUserId() would restore the id from one left behind.
    // The persistent one is overwritten with an empty value, which reads as missing.
    PersistentStorage::setValue(key, {});
    KeyValue::deleteKey(key);
    KeyValue::flush();
}

}
