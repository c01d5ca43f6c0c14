/*
 * Turns a key into a file name and a text into its enciphered form, and falls back to KeyValue
 * when there is no persistent folder. Writing and reading both choose the place through
 * getFilePath, so they agree on it throughout a run.
 */
#include "data/storage/crypto.h"
#include "data/storage/persistant_path.h"
#include "data/storage/secured_key_value.h"
#include "engine/core/text.h"
#include "engine/files/files.h"

// The part of SecuredKeyValue that keeps its records in files.
namespace quarrytide {

std::optional<std::string> SecuredKeyValue::getFilePath(std::string name)
{
    const auto folder = PersistantPath::persistantFolder();
    if (!folder) return {};
    // Replaces characters that would disturb a path: where "=" isn't allowed, "a/b+c=" becomes
    // "a__b_p_cEQL". Changing a replacement would make existing files unfindable.
    replaceAll(name, "/", "__");
    replaceAll(name, "+", "_p_");
    if (!PersistantPath::isAllowedEqualSign()) replaceAll(name, "=", "EQL");
    return *folder + '/' + name;
}

bool SecuredKeyValue::saveFile(const std::string& name, const std::string& content)
{
    if (const auto path = getFilePath(name)) return Files::write(*path, content);
    KeyValue::writeString(name, content);
    return true;
}

std::string SecuredKeyValue::readFile(const std::string& name)
{
    const auto path = getFilePath(name);
    return path ? Files::read(*path).value_or("") : KeyValue::readString(name);
}

bool SecuredKeyValue::writeToFile(const std::string& key, std::string_view text, const Override& secret)
{
    return saveFile(getStorageKey(key, secret), Crypto::encode(text, getDataKey(key, secret)));
}

std::optional<std::string> SecuredKeyValue::readFromFile(
    const std::string& key, std::optional<std::string> absent, const Override& secret)
{
    const std::string stored = readFile(getStorageKey(key, secret));
    // absent stands in only for a missing or empty record. Otherwise the result of decode is
    // passed on as it is.
    return stored.empty() ? absent : Crypto::decode(stored, getDataKey(key, secret));
}

}
