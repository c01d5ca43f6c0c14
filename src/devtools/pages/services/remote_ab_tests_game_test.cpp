/*
 * Draws the active tests with their variants, the remote configuration on demand, and the staged
 * rollouts. drawWidget hands its list of tests to drawTestInfo, which keeps the chosen one in
 * testToStop from one draw to the next. The variant of that test and the whole configuration both
 * end in drawEntries, so they are printed in the same form.
 */
#include "devtools/pages/services/remote_ab_tests_game_test.h"

#include "backend/config/remote_config_manager.h"
#include "devtools/pages/page_texts.h"

#include <fmt/format.h>

namespace quarrytide {

bool RemoteAbTestsGameTest::isActive() const
{
    // Outside play the && stops early, and the manager isn't asked.
    return isPlaying() && RemoteConfigManager::Instance().isAbTestsActive();
}

void RemoteAbTestsGameTest::drawWidget()
{
    const RemoteConfigManager& config = RemoteConfigManager::Instance();
    const Texts tests = config.getActiveTests();
    Label("Active Tests", StyleBoldLabel);
    for (const std::string& id : tests) Label("- " + id + ": " + config.getTestVariant(id).value_or(""));
    if (!tests.empty()) drawTestInfo(tests);

    drawRemoteConfig();

    Label("Active Rollouts", StyleBoldLabel);
    for (const StagedRolloutStatus& rollout : config.getStagedRollouts())
        Label(fmt::format("- [{}] {} stage {} / {}", PageTexts::of(rollout.isActive()), rollout.test.testId,
            rollout.rolloutSegment, rollout.test.maxAudience));
}

void RemoteAbTestsGameTest::drawTestInfo(const Texts& tests)
{
    RemoteConfigManager& config = RemoteConfigManager::Instance();
    Label("Test info", StyleBoldLabel);
    testToStop = Dropdown("Test", testToStop, tests);
    if (!testToStop) return;

    if (Button("Stop " + *testToStop)) config.stopTest(*testToStop);
    Label("Config", StyleBoldLabel);
    if (const RemoteAbTestVariant* variant = config.getTestVariantInfo(*testToStop))
        drawEntries(variant->entries);
    else
        Label("<Missing>");
}

void RemoteAbTestsGameTest::drawRemoteConfig()
{
    Header("Remote config");
    showRemoteConfig = Toggle("Show Config", showRemoteConfig);
    if (!showRemoteConfig) return;
    std::vector<RemoteConfigEntry> sections;
    // drawEntries takes a vector, so the entries are copied out of the map, and the printed ids
    // come from the entries themselves.
    for (const auto& [id, entry] : RemoteConfigManager::Instance().getRemoteConfigEntries()) sections.push_back(entry);
    drawEntries(sections);
}

void RemoteAbTestsGameTest::drawEntries(const std::vector<RemoteConfigEntry>& entries) const
{
    bool isEmpty = true;
    for (const RemoteConfigEntry& entry : entries) {
        for (const auto& [key, line] : entry.configLines) Label(fmt::format("{}/{}: {}", entry.id, key, line.text()));
        // Turns false at the first entry with lines and stays so; an empty list and a list of
        // entries without lines both reach the label below.
        isEmpty &= entry.configLines.empty();
    }
    if (isEmpty) Label("<Nothing>");
}

}
