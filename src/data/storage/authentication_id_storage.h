#pragma once

#include <memory>
#include <optional>
#include <string>

namespace quarrytide {

// Keeps a value where it outlasts the game's own data.
class IPersistentStorageProvider {
public:
    virtual ~IPersistentStorageProvider() = default;
    virtual std::string getValue(const std::string& key) = 0;
    virtual bool setValue(const std::string& key, const std::string& value) = 0; // Answers whether it is on the disk.
};

// The provider of a run without a folder: a second copy among the preferences.
class FallbackProvider : public IPersistentStorageProvider {
public:
    static constexpr auto PREFIX = "persistent";

    explicit FallbackProvider(bool reportError)
        : reportError(reportError)
    {
    }
    std::string getValue(const std::string& key) override;
    bool setValue(const std::string& key, const std::string& value) override;

private:
    bool reportError;
};

struct PersistentStorage {
    static std::string getValue(const std::string& key);
    static bool setValue(const std::string& key, const std::string& value);
    static std::unique_ptr<IPersistentStorageProvider> getProvider();
};

// An id that must not get lost: two copies, of which the persistent one wins and restores the other.
struct AuthenticationIdStorage {
    static std::optional<std::string> readAndSyncUserId(const std::string& key); // none when neither copy has one
    // Writes both copies at once. False when neither has reached the disk.
    static bool saveUserId(const std::string& key, const std::string& value);
    static void deleteUserId(const std::string& key);
};

}
