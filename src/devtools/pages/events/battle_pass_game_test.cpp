/*
 * Shows how many battle passes are finished and lets a tester drive the current one. Without a
 * player only the count is drawn. Otherwise the manager is asked on each draw whether a pass is
 * active, and either the running pass's controls or the ways to start one appear.
 */
#include "devtools/pages/events/battle_pass_game_test.h"

#include "devtools/pages/page_texts.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"

#include <fmt/format.h>

namespace quarrytide {

void BattlePassGameTest::drawWidget()
{
    BattlePassManager& manager = BattlePassManager::Instance();
    const auto record = manager.battlePassInfo();
    Header("Battle Pass");
    // A missing record counts as 0 finished passes.
    Label(fmt::format("Finished Battle pass count: {}", record ? record->finishedEvents.size() : 0));
    if (!hasPlayer()) return;
    if (manager.isBattlePassActive())
        drawRunningPass(manager);
    else
        drawStart(manager);
}

void BattlePassGameTest::drawRunningPass(BattlePassManager& manager) const
{
    const auto event = manager.getActiveBattlePassEvent();
    // Being active and having an event are asked separately, so the event is tested before its end
    // time is read.
    if (!event) return;
    Label("Remaining time: " + PageTexts::timeUntil(event->getBattlePasEndTime()));
    Label(fmt::format("Current stage: {}", manager.getCurrentStage()));
    if (Button("Stop Battle Pass")) manager.stopActiveBattlePass();
    if (Button("Skip Battle Pass Time")) manager.skipBattlePassTimeTest(*event);
    if (Button("Finish next stage")) manager.finishNextStageTest();
}

void BattlePassGameTest::drawStart(BattlePassManager& manager)
{
    chosenBattlePass = Dropdown("Battle Pass ", chosenBattlePass, manager.getBattlePassEventIds());
    if (chosenBattlePass) {
        Label("Forced start");
        if (Button("Start " + *chosenBattlePass)) manager.forceStartNewBattlePass(*chosenBattlePass);
    }
    // The two buttons below pass no id, so the choice in the dropdown has no bearing on them.
    Label("Imitate real start. Check your current time!");
    if (Button("Try to start next bp event")) manager.requestSceneRoute();
    if (Button("Start New Battle Pass")) manager.startNewBattlePass();
}

}
