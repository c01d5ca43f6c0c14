/*
 * Draws one page of buttons that act straight on the running board's controllers, the tutorials
 * and the daily deals. Each draw fetches the running game again and lends it to the energy,
 * information and experience parts, which look up their controllers from it. The tutorial part
 * keeps its toggle and its chosen id between draws. Resetting the table cuts the draw short,
 * because it reloads the game.
 */
#include "devtools/pages/economy/local_player_game_test.h"

#include "backend/player/api_pending_actions.h"
#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/storage/key_value_reader.h"
#include "data/storage/secured_key_value_tests.h"
#include "data/time/time_utils.h"
#include "economy/records/currencies.h"
#include "engine/core/enum_name.h"
#include "runtime/routes/routes_locker.h"
#include "services/analytics/game_economy_type.h"
#include "shell/scenes/game_scene.h"
#include "shell/startup/load_game.h"
#include "shell/tools/time_format.h"
#include "shop/daily_deals/daily_deals_utils.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/records/all_tutorial_statuses.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// Resets the table, reads the result back through lastTable, which must hold a table by then, and
// sets it again in the mode that saves and notifies at once. The flush is asked for before the
// reload, so that the queued change is sent on its way before the game starts over.
void resetTableAndReload(IMergeTableController& table)
{
    table.resetTable();
    const Own<MergeTable> fresh = table.lastTable().value();
    table.setNewTable(*fresh, PendingActionMode::SaveAndNotifyImmediately);
    ApiPendingActions::flush();
    LoadGame::reloadGame();
}
}

void LocalPlayerGameTest::drawWidget()
{
    // When the time is invalid, the warning takes the place of the whole page.
    if (warnsOfInvalidTime()) return;
    // isActive() already demands a running game, so the pointer is used below without another
    // check.
    const auto gameRunner = runningGame();
    drawEnergy(*gameRunner);
    Header("Table");
    // Returns at once: the parts below would otherwise go on drawing a game that is being
    // reloaded.
    if (Button("Reset table")) return resetTableAndReload(*gameRunner->tableController);
    drawInformation(*gameRunner);
    drawExperience(*gameRunner);
    drawTutorials();
    drawDailyDeals();
    Header("Tests");
    // The test is a task that nobody awaits here, so the draw goes on while it runs.
    if (Button("Test SecuredKeyValue")) forget(SecuredKeyValue_Tests::test());
}

void LocalPlayerGameTest::drawEnergy(const MergeGameRunner& gameRunner) const
{
    using enum GameEconomyAnalyticsType;
    const auto energy = gameRunner.getController<IEnergyController>();
    Header("Energy");
    Label(fmt::format("Energy: {}/{}", energy->getCurrentEnergyAmount(), energy->maxEnergy().value()));
    Label("Next: " + TimeFormatMS::millisecondsToTime(energy->getTimeTillNext(), false));
    if (Button("Use energy (10)")) energy->useEnergy(10, {});
    if (Button("Add energy (5)")) energy->addEnergy(Standalone, 5, RefererCategory::Unknown, {}, "GameTest");
    if (Button("Add unlimited energy (1m)")) energy->addUnlimitedEnergy(TimeUtilsMS::minutes(1));
    if (Button("Refill Energy")) energy->makeEnergyFull(Standalone, RefererCategory::Unknown, {});
}

void LocalPlayerGameTest::drawInformation(const MergeGameRunner& gameRunner) const
{
    const auto energy = gameRunner.getController<IEnergyController>();
    Header("Game test useful information");
    Label(fmt::format("Used energy: {}", energy->totalEnergyUsed().value()));
    if (Button("Reset used energy")) energy->resetEnergyUsed();
    Label(fmt::format("Free tiles: {}", gameRunner.mergeMechanics->onFreeCellsChange.value()));
    // The merge count and its reset are static, so they don't depend on the gameRunner passed in,
    // as the free tiles above do.
    Label(fmt::format("Merges count: {}", MergeMechanics::totalMergesCount()));
    if (Button("Reset merge count")) MergeMechanics::resetMergeCount();
    // The text goes to the log, at error level, and not onto the page. It describes the active
    // scene's locker, which is reached without gameRunner.
    if (Button("Route locker info")) logError(GameScene::activeScene()->lockerRoutes->getDebugInfo());
}

void LocalPlayerGameTest::drawExperience(const MergeGameRunner& gameRunner) const
{
    const auto experience = gameRunner.getController<IExperienceController>();
    // Both buttons that give points share this call, which passes a default event info instead of
    // one made for a table.
    const auto add = [&](int points) {
        experience->addExperience(points, RefererCategory::Unknown, GameEconomyAnalyticsType::Standalone, {});
    };
    Header("Experience");
    if (Button("Add 200 experience")) add(200);
    // Adds the full nextLevelExperience of the current level info as ordinary points, rather than
    // setting a level.
    if (Button("Level Up")) add(experience->getLevelInfo().nextLevelExperience);
    if (Button("Reset experience")) experience->resetExperience();
    if (Button("Reset level")) experience->resetLevel();
}

void LocalPlayerGameTest::drawTutorials()
{
    Header("Tutorials");
    // Toggle hands back the new value, so a click shows or hides the finished tutorials in this
    // same draw. Switch, by contrast, is given the setting itself and leaves nothing to store.
    showTutorials = Toggle("Show finished tutorials", showTutorials);
    Switch("Disable tutorials", TutorialManager::disableTutorials());
    if (showTutorials) drawFinishedTutorials();
    if (Button("Reset tutorials")) TutorialManager::Instance().resetTutorials();
}

void LocalPlayerGameTest::drawFinishedTutorials()
{
    TutorialManager& tutorials = TutorialManager::Instance();
    Texts ids;
    // The ids are collected anew on each draw, so a tutorial that has just been reset drops out
    // once its record has left the finished ones.
    for (const auto& state : tutorials.statuses()->finishedTutorials) ids.push_back(state->tutorialId);
    for (const std::string& id : ids) Label("- " + id);
    currentTutorialIndex = Dropdown("Reset tutorial", currentTutorialIndex, ids);
    // The order of the two tests matters. The button comes first so that it is drawn even without
    // a choice, with "Reset " alone as its label, and the second test keeps the line below from
    // dereferencing an empty choice.
    if (Button("Reset " + currentTutorialIndex.value_or("")) && currentTutorialIndex)
        tutorials.resetTutorial(*currentTutorialIndex);
}

void LocalPlayerGameTest::drawDailyDeals() const
{
    Header("DailyDeals");
    Label(fmt::format("Current day - {}", DailyDealsUtils::getCurrentDay()));
    Label("Current category - " + enumName(DailyDealsUtils::getCategory()));
    Label(fmt::format("Current dollar offset - {}", DailyDealsUtils::gameTestCategoryOffset()));
    // The labels above are drawn before these buttons, so a click shows in them only on the next
    // draw.
    if (Button("Increase day")) DailyDealsUtils::setNextDayGameTest();
    if (Button("Increase dollar offset by 1")) DailyDealsUtils::increaseOffsetGameTest(1);
    if (Button("Increase dollar offset by 10")) DailyDealsUtils::increaseOffsetGameTest(10);
    if (Button("Reset dollar offset")) DailyDealsUtils::resetOffsetGameTest();
}

}
