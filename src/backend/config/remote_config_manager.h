#pragma once

#include "backend/records/remote_config_package.h"
#include "runtime/app/manager.h"

namespace quarrytide {

// What the game answers to the A/B tests, and hears of them.
class IRemoteAbTestRunner {
public:
    virtual ~IRemoteAbTestRunner() = default;
    virtual bool isNewPlayer() = 0;
    virtual void onNewTestStart(const RemoteAbTest& test, const std::string& variantId) = 0;
    virtual void onTestContinue(const RemoteAbTest& test, const std::string& variantId) = 0;
};

struct StagedRolloutStatus {
    RemoteAbTest test;
    int rolloutSegment = 0; // the player's own number, 0 to 99

    const RemoteAbTestVariant& variant() const { return test.variants.front(); }
    bool isActive() const { return test.maxAudience >= rolloutSegment; }
};

// Holds the newest configuration and the tests that this player is in. A player's variant is drawn once and kept on the
// device; the variants' lines are laid over the configuration once in a run.
class RemoteConfigManager : public Singleton<RemoteConfigManager> {
public:
    static constexpr auto STORAGE_KEY = "remote.ab-tests";
    static constexpr auto SKIP = "skip"; // the variant of a player who stays outside a test

    std::optional<RemoteConfigPackage> remoteConfig; // none before the first authentication

    void setRemoteConfig(RemoteConfigPackage package) { remoteConfig = std::move(package); }
    OrderedMap<std::string, RemoteConfigEntry> getRemoteConfigEntries() const; // all sections by their ids
    const RemoteConfigLine* getLine(const std::string& id, const std::string& key) const;
    const RemoteConfigLine* getLineOfType(
        const std::string& id, const std::string& key, RemoteConfigDataType type) const;
    bool hasInt(const std::string& id, const std::string& key) const;

    Task<> initAbTests(std::shared_ptr<IRemoteAbTestRunner> runner); // the first call in a run counts
    bool isAbTestsActive() const { return testRunner != nullptr; }
    std::vector<std::string> getActiveTests() const;
    std::optional<std::string> getTestVariant(const std::string& testId) const;
    const RemoteAbTestVariant* getTestVariantInfo(const std::string& testId) const;
    const std::vector<StagedRolloutStatus>& getStagedRollouts() const { return stagedRollouts; }
    void stopTest(const std::string& testId);

private:
    static bool canStartTest(const RemoteAbTest& test, bool isNewPlayer);
    void startTest(const RemoteAbTest& test);
    void startRollout(const RemoteAbTest& test);
    void applyVariant(const RemoteAbTestVariant& variant);
    void save() const;

    std::shared_ptr<IRemoteAbTestRunner> testRunner;
    OrderedMap<std::string, std::string> activeTests; // variant by test
    OrderedMap<std::string, int32_t> activeRollouts; // the player's number by test
    std::vector<StagedRolloutStatus> stagedRollouts;
};

}
