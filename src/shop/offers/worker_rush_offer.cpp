/*
 * Offers extra workers when the player has run out of them, and fills the pop-up that sells them.
 * The not-enough-workers event triggers a look at the table, and the offer is tried only if the
 * table holds no bonus worker and enough construction time is left.
 */
#include "shop/offers/worker_rush_offer.h"

#include "board/controllers/i_workers_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/translations/lazy_translation.h"
#include "features/work/item_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/sales/sale.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void WorkerRushOfferRoute::registerOffer(Scene scene, Runner gameRunner)
{
    gameRunner->getController<IWorkersController>()->onNotEnoughWorkers().subscribe(scene->context, [gameRunner] {
        if (checkCondition(*gameRunner->tableController)) tryToStart(gameRunner);
    });
}

bool WorkerRushOfferRoute::checkCondition(const IMergeTableController& table)
{
    const auto isOfKind = [](SpecialItemType kind) {
        return [kind](const MergeItem& item) { return item.specialItemType == kind; };
    };
    if (table.getItemsQuantity(isOfKind(SpecialItemType::BonusWorker)) > 0) return false;
    int64_t timeLeft = 0;
    // The remaining times are added up, so two constructions with 900,000 ms left each reach the
    // limit of 1,800,000 just as a single one with half an hour left does.
    for (const auto& building : table.getAvailableItemsFromTable(isOfKind(SpecialItemType::Buildings)))
        if (building->tag == MergeCellContentTag::ConstructionInProgress) timeLeft += ItemTimer::timeLeft(*building);
    return timeLeft >= BUILDING_DURATION;
}

void WorkerRushPopUp::initContents()
{
    setColoredTitle(_("Worker Rush"), labelColor);
    const int crystals = sale->info->getCrystalAmount();
    // An amount of 0 selects the two-item layout, and the crystal label is then left unset.
    itemsState->setState(crystals > 0 ? WorkerRushSalePopUpState::ThreeItem : WorkerRushSalePopUpState::TwoItem);
    if (crystals > 0) showAmount(crystalAmount, crystals);
    showAmount(bonusWorkerAmount, sale->info->getFirstItemAmount());
    showAmount(crownAmount, sale->info->getSecondItemAmount());
}

}
