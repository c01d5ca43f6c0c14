/*
 * Draws a section for each kind of flying bonus whose controller the running game can supply, and
 * leaves out the others. The free and video bonuses launch with no further input. The extra object
 * needs an item, so its section first draws a picker from the base class and then reads the pick.
 */
#include "devtools/pages/board/fly_bonus_game_test.h"

#include "board/game/i_fly_bonus_controller.h"
#include "board/game/merge_game_runner.h"
#include "features/fly_bonus/extra_object_info.h"
#include "shell/tools/time_format.h"

#include <algorithm>

namespace quarrytide {

void FlyBonusGameTest::drawWidget()
{
    const auto gameRunner = runningGame();
    if (const auto free = gameRunner->getFlyBonusController(FlyBonusType::FlyBonus)) drawFreeBonus(*free);
    if (const auto video = gameRunner->getFlyBonusController(FlyBonusType::FlyRvBonus)) drawVideoBonus(*video);
    if (const auto extra = gameRunner->getFlyBonusController(FlyBonusType::ExtraObject)) drawExtraObject(*extra);
}

void FlyBonusGameTest::drawFreeBonus(IFlyBonusController& controllerFlyBonus) const
{
    Label("");
    if (controllerFlyBonus.isFlyBonusLaunched().value()) {
        Label("Bonus is on its way!");
    } else {
        // A launch that is due gives a negative wait, which is shown as zero: 5 seconds overdue is
        // -5000 and becomes 0.
        const int64_t wait = std::max<int64_t>(0, controllerFlyBonus.nextLaunchTime().timeSince(BackendTime::Now()));
        Label("Time to next launch: " + TimeFormatMS::millisecondsToTime(wait, false));
    }
    if (Button("Launch fly object")) controllerFlyBonus.launchFlyBonus();
    if (Button("Attach arrow to fly object")) controllerFlyBonus.createHintArrow();
}

void FlyBonusGameTest::drawVideoBonus(IFlyBonusController& controllerFlyRvBonus) const
{
    Label("");
    if (Button("Launch fly rv bonus")) controllerFlyRvBonus.launchFlyBonus();
}

void FlyBonusGameTest::drawExtraObject(IFlyBonusController& controllerFlyExtraObjecBonus)
{
    // Comes before the button, as it refreshes the picker that getItem() reads.
    updateForExtraObjectGameTest();
    // A press with no group or level picked launches nothing.
    if (Button("Launch extra object bonus") && getItem())
        controllerFlyExtraObjecBonus.launchFlyBonus(
            Vector3{1, 1, 1}, {.flyBonusType = FlyBonusType::ExtraObject, .extraObjectItem = getItem()});
}

}
