/*
 * Shortens running constructions: free of charge when ItemTimer allows it, for crystals, or for a
 * video. The end of a construction is kept in lastItemRespawn. The free finish and the crystal
 * path both go through updateBuildTime, which moves that end back and leaves the refresh to its
 * caller. The video functions here only work out whether a video may be offered, how much time it
 * skips and how that is written.
 */
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "engine/core/numbers.h"
#include "features/building/building_extension.h"
#include "features/work/item_timer.h"
#include "features/work/speed_up_payment.h"
#include "popups/complete_now/complete_building_now_route.h"
#include "runtime/routes/call_after.h"
#include "shell/scenes/game_scene.h"
#include "shell/tools/time_format.h"
#include "shop/monetization/ads_info_manager.h"
#include "shop/monetization/monetization_manager.h"
#include "shop/payments/payments_manager.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/sound_type.h"
#include "world/feedback/merge_animations_logic.h"

#include <algorithm>

namespace quarrytide {

void BuildingExtension::speedUpOrUpdateBuildTime(const Own<MergeCell>& cell)
{
    const auto site = contentOf(cell);
    if (!site || site->tag != MergeCellContentTag::ConstructionInProgress) return;

    // The price of 0 keeps updateBuildTime from calling pay, so a free finish costs nothing.
    if (ItemTimer::isFreeToFinish(*site))
        updateBuildTime(cell, 0, true, 0);
    else if (MergeRules::hasBuildingLogic(site))
        openCompleteNowPopUp(gameRunner->getCellContentRenderer(site));
}

void BuildingExtension::openCompleteNowPopUp(Ref<CellContentRenderer> view)
{
    // The view is tested first, so a missing one leaves the flag unset. Once set, the flag is
    // cleared by the callback at the route's end, and further taps return here until then.
    if (!view || std::exchange(isPopUpOpen, true)) return;
    CompleteBuildingNowRoute::startRoute(view, this, gameRunner, GameScene::activeScene(), [self = Ref(this), view] {
        if (!self) return;
        self->isPopUpOpen = false;
        const auto runner = self->gameRunner;
        // The cell is looked up when the pop-up closes, from the coordinates the view has by then.
        // This update lets an end that was moved into the past take effect.
        if (view && runner && runner->isOpen())
            runner->triggerFeatureOnCellUpdated(runner->getCell(view->cellCoordinates));
    });
}

void BuildingExtension::updateBuildTime(const Own<MergeCell>& cell, int price, bool finishNow, int64_t timeChange)
{
    const auto site = contentOf(cell);
    if (!MergeRules::hasBuildingLogic(site)) return;

    if (price > 0) SpeedUpPayment::pay(*site->item, price);
    if (site->lastItemRespawn.isTimeSet()) {
        // With 40 minutes left of a 2-hour construction, finishing now takes off 2 hours and puts
        // the end 80 minutes into the past. A timeChange of 15 minutes would leave 25.
        site->lastItemRespawn = site->lastItemRespawn - (finishNow ? site->item->constructionDuration : timeChange);
        mergeMechanics().updateActiveTable(); // No move follows while the construction goes on.
    }
    gameRunner->animationsLogic->playSound(SoundType::SoundEarlyConstructionComplete);
}

// ---- For crystals -------------------------------------------------------------------------------------------------

void BuildingExtension::tryCrystalSpeedUpBuilding(MergePoint point)
{
    forget(finishForCrystals(contentOf(gameRunner->getCell(point))));
}

void BuildingExtension::tryCrystalSpeedUpBuilding(const Own<MergeCell>& cell, CallbackSuccess callbackSuccess)
{
    forget(callAfter(finishForCrystals(contentOf(cell)), std::move(callbackSuccess)));
}

Task<bool> BuildingExtension::finishForCrystals(Own<MergeCellContent> site)
{
    const std::optional<int> price = co_await SpeedUpPayment::agreeOnPrice(gameRunner, site);
    if (!price) co_return false;

    // The wait for the player's answer can take long, so the cell is found from the content
    // afterwards instead of being kept from before.
    const auto cell = gameRunner->getCell(site);
    updateBuildTime(cell, *price, true, 0);
    refresh(cell);
    co_return true;
}

// ---- For a video --------------------------------------------------------------------------------------------------

bool BuildingExtension::canSpeedUpForRV(int64_t timerTimeLeft)
{
    if (timerTimeLeft <= BUILDING_ADS_ROUND_TO) return false;
    // Players who have paid, and those whose segmentation isn't done, have to wait between videos.
    // The others skip the check below.
    const bool hasDailyLimit =
        PaymentsManager::Instance().hasMadeRealPayments() || !MonetizationManager::Instance().isSegmentationDone();
    if (!hasDailyLimit) return true;

    const BackendTime lastView = AdsInfoManager::Instance().getInfo(BUILDING_SPEED_UP_AD).value();
    // The comparison is strict, so exactly 24 hours after the last view the answer is still no.
    return BackendTime::BackendNow().timeSince(lastView) > BUILDING_ADS_COOLDOWN_PER_DAY;
}

int64_t BuildingExtension::getBuildingAdsTime(const Own<MergeCellContent>& content)
{
    return getAdsTimeForSpeedUpBuilding(ItemTimer::timeLeft(*content));
}

int64_t BuildingExtension::getAdsTimeForSpeedUpBuilding(int64_t time)
{
    // With 2 hours left, 20 percent is 1'440'000, which is 4.8 steps and becomes 5, or 25 minutes.
    // With 1 hour left the share is 720'000, so the minimum of 15 minutes applies.
    return roundTimeTo(std::max(MIN_ADS_TIME, time * ADS_TIME_DIVISION_PROCENT / 100), BUILDING_ADS_ROUND_TO);
}

int64_t BuildingExtension::roundTimeTo(int64_t time, int64_t roundTo)
{
    // The division is done in floats because an integer division would drop the fraction before it
    // could be rounded.
    return roundTo * static_cast<int>(roundHalfEven(static_cast<float>(time) / static_cast<float>(roundTo)));
}

std::string BuildingExtension::getFormatAdsTimeLeft(int64_t adsTime)
{
    const bool hasHours = adsTime >= MergeItem::hours(1);
    return "-"
        + TimeFormatMS::format(
            adsTime, hasHours ? TimeFormatType::ShortTwoComponents : TimeFormatType::SingleComponent);
}

}
