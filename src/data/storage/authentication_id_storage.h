#pragma once

#include <optional>
#include <string>

namespace quarrytide {

// Keeps a value where it outlasts the game's own data.
class IPersistentStorageProvider {
public:
    virtual ~IPersistentStorageProvider() = default;
    virtual std::string getValue(const std::string& key) = 0;
    virtual void setValue(const std::string& key, const std::string& value) = 0;
};

// The only provider here: a second copy among the preferences.
class FallbackProvider : public IPersistentStorageProvider {
public:
    static constexpr auto PREFIX = "persistent";

    explicit FallbackProvider(bool reportError)
        : reportError(reportError)
    {
    }
    std::string getValue(const std::string& key) override;
    void setValue(const std::string& key, const std::string& value) override;

private:
    bool reportError;
};

struct PersistentStorage {
    static std::string getValue(const std::string& key);
    static void setValue(const std::string& key, const std::string& value);
};

// An id that must not get lost: two copies, of which the persistent one wins and restores the other.
struct AuthenticationIdStorage {
    static std::optional<std::string> readAndSyncUserId(const std::string& key); // none when neither copy has one
    static void saveUserId(const std::string& key, const std::string& value); // on the disk when it returns
    static void deleteUserId(const std::string& key);
};

}
