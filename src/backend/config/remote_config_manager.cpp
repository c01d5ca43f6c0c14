/*
 * Looks up remote configuration lines and lays A/B tests and staged rollouts over them.
 * initAbTests restores the player's earlier draws, drops finished tests, draws for new ones and
 * applies the variants by writing into remoteConfig itself, so later look-ups see the result.
 * Storing the draws keeps a player in the same variant from run to run. Rollouts come after the
 * tests and are laid over their changes.
 */
#include "backend/config/remote_config_manager.h"

#include "data/storage/secured_key_value.h"
#include "runtime/util/u_random.h"

namespace quarrytide {

namespace {
// The stored form of the draws: a variant id for each test and a segment for each rollout. Other
// keys than "at" and "ar" would no longer find what earlier runs have stored, and players would be
// drawn anew.
struct ActiveTestHolder : JSONSupport {
    OrderedMap<std::string, std::string> activeTests;
    OrderedMap<std::string, int32_t> activeRollouts;

    JSONObject toJSON() const override
    {
        JSONObject json;
        json.set("at", JSONArray::toArrayDictionary(activeTests));
        json.set("ar", JSONArray::toArrayDictionary(activeRollouts));
        return json;
    }
    void fromJSON(const JSONObject& json) override
    {
        activeTests = JSONArray::readDictionaryFromStrings(json.getArray("at"));
        activeRollouts = JSONArray::readDictionaryFromStringsInts(json.getArray("ar"));
    }
};

// Stored rollout segments were drawn from this range, so changing it would put old and new draws
// on different scales.
constexpr int segments = 100;
}

OrderedMap<std::string, RemoteConfigEntry> RemoteConfigManager::getRemoteConfigEntries() const
{
    return remoteConfig ? remoteConfig->entries : OrderedMap<std::string, RemoteConfigEntry>();
}

// Null when the configuration, the section or the key is missing.
const RemoteConfigLine* RemoteConfigManager::getLine(const std::string& id, const std::string& key) const
{
    const RemoteConfigEntry* entry = remoteConfig ? remoteConfig->entries.get(id) : nullptr;
    return entry ? entry->configLines.get(key) : nullptr;
}

const RemoteConfigLine* RemoteConfigManager::getLineOfType(
    const std::string& id, const std::string& key, RemoteConfigDataType type) const
{
    const RemoteConfigLine* line = getLine(id, key);
    return line && line->dataType == type ? line : nullptr;
}

bool RemoteConfigManager::hasInt(const std::string& id, const std::string& key) const
{
    // A 0 counts as missing, which also ends the lists of RemoteConfig::getIntEntryArray.
    const RemoteConfigLine* line = getLineOfType(id, key, RemoteConfigDataType::Integer);
    return line && line->intValue != 0;
}

// ---- A/B tests ----------------------------------------------------------------------------------------------------

Task<> RemoteConfigManager::initAbTests(std::shared_ptr<IRemoteAbTestRunner> runner)
{
    if (testRunner) co_return;
    // Set before the read below waits, so that a second call made meanwhile ends at the check
    // above.
    testRunner = runner;
    // Has to come before the first save(), which writes both maps whole and would replace the
    // stored draws.
    if (const auto stored = co_await SecuredKeyValue::readAsync<ActiveTestHolder>(STORAGE_KEY)) {
        activeTests = stored->activeTests;
        activeRollouts = stored->activeRollouts;
    }
    if (!remoteConfig) co_return;
    const bool isNewPlayer = runner->isNewPlayer();
    for (const std::string& testId : remoteConfig->finishedTests) stopTest(testId);

    // A copy, so the loops don't depend on the configuration staying the same while the runner is
    // called.
    const std::vector<RemoteAbTest> tests = remoteConfig->activeTests;
    for (const RemoteAbTest& test : tests) {
        // Being new matters for the draw alone: a player who has joined stays in the test when no
        // longer new.
        if (!activeTests.get(test.testId) && canStartTest(test, isNewPlayer)) startTest(test);
        const std::string* variantId = activeTests.get(test.testId);
        if (!variantId) continue;
        // A stored id without a variant in the test changes nothing, but the runner is still told.
        if (const RemoteAbTestVariant* variant = test.getVariant(*variantId)) applyVariant(*variant);
        runner->onTestContinue(test, *variantId);
    }
    for (const RemoteAbTest& test : tests)
        if (test.audience == AbTestAudience::StagedRollout) startRollout(test);
}

bool RemoteConfigManager::canStartTest(const RemoteAbTest& test, bool isNewPlayer)
{
    if (test.maxAudience == 0 || test.variants.empty()) return false;
    // Staged rollouts are turned away here, as startRollout deals with them.
    return test.audience == AbTestAudience::AllPlayers
        || (test.audience == AbTestAudience::NewPlayersOnly && isNewPlayer);
}

void RemoteConfigManager::startTest(const RemoteAbTest& test)
{
    const bool joins = Random::range(0, segments) <= test.maxAudience;
    // Being left out is stored as well, under SKIP. Otherwise the player would be drawn again at
    // each start and would join sooner or later.
    const std::string variantId = joins ? URandom::getArrayRandomElement(test.variants).variantId : SKIP;
    activeTests.set(test.testId, variantId);
    save();
    testRunner->onNewTestStart(test, variantId);
}

void RemoteConfigManager::startRollout(const RemoteAbTest& test)
{
    // A rollout has a single variant, which the player gets or doesn't get; with several there
    // would be no telling which to apply.
    if (test.variants.size() != 1) return;
    if (!activeRollouts.get(test.testId)) {
        // Drawn once and kept, so that isActive judges the same segment on each run. A new draw
        // each time could switch the variant on and off for a player.
        activeRollouts.set(test.testId, Random::range(0, segments));
        save();
    }
    const StagedRolloutStatus& rollout = stagedRollouts.emplace_back(test, *activeRollouts.get(test.testId));
    if (rollout.isActive()) applyVariant(rollout.variant());
}

// Needs remoteConfig to be there, which initAbTests checks before it gets this far.
void RemoteConfigManager::applyVariant(const RemoteAbTestVariant& variant)
{
    for (const RemoteConfigEntry& entry : variant.entries) {
        // A variant may bring a section that the configuration lacks. An empty one is added first,
        // so that the look-up after it can't give null.
        if (!remoteConfig->entries.get(entry.id)) {
            RemoteConfigEntry empty;
            empty.id = entry.id;
            remoteConfig->entries.set(entry.id, std::move(empty));
        }
        remoteConfig->entries.get(entry.id)->overrideWith(entry);
    }
}

void RemoteConfigManager::stopTest(const std::string& testId)
{
    // A test that was erased on an earlier run causes no further write.
    if (activeTests.erase(testId)) save();
    if (activeRollouts.erase(testId)) save();
}

void RemoteConfigManager::save() const
{
    ActiveTestHolder holder;
    holder.activeTests = activeTests;
    holder.activeRollouts = activeRollouts;
    SecuredKeyValue::writeAsyncLater(STORAGE_KEY, holder);
}

// Tests that the player was left out of are listed too, since they are stored under SKIP;
// getTestVariant tells them apart.
std::vector<std::string> RemoteConfigManager::getActiveTests() const
{
    std::vector<std::string> ids;
    for (const auto& [testId, variantId] : activeTests) ids.push_back(testId);
    return ids;
}

std::optional<std::string> RemoteConfigManager::getTestVariant(const std::string& testId) const
{
    const std::string* variantId = activeTests.get(testId);
    return variantId ? std::optional(*variantId) : std::nullopt;
}

// The stored draw alone isn't enough: once the test has left the configuration, the answer is
// null, while getTestVariant still gives the id.
const RemoteAbTestVariant* RemoteConfigManager::getTestVariantInfo(const std::string& testId) const
{
    const std::string* variantId = activeTests.get(testId);
    if (!variantId || !remoteConfig) return nullptr;
    for (const RemoteAbTest& test : remoteConfig->activeTests)
        if (test.testId == testId) return test.getVariant(*variantId);
    return nullptr;
}

}
