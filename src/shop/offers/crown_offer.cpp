/*
 * Checks the board after each merge and tries to start the crown sale once enough high items lie
 * there. The tutorial condition guards both the route and the sale's own start condition.
 */
#include "shop/offers/crown_offer.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/translations/lazy_translation.h"
#include "shop/sales/sale.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

namespace {
bool knowsCrowns()
{
    return TutorialManager::Instance().TutorialSuperTape->isFinished();
}
}

bool CrownSaleInfo::isStartConditionFullFilled()
{
    // The common conditions of themed offers come first, and the tutorial is asked about only if
    // they hold.
    return ThemedOfferInfo::isStartConditionFullFilled() && knowsCrowns();
}

void CrownSaleRoute::registerOffer(Scene scene, Runner gameRunner)
{
    onEachMerge(scene, gameRunner, [gameRunner](const MergeItem&) {
        if (checkCondition(*gameRunner)) tryToStart(gameRunner);
    });
}

bool CrownSaleRoute::checkCondition(const MergeGameRunner& gameRunner)
{
    const auto isHigh = [](const MergeItem& item) {
        return item.level >= MinItemsLevel && item.mergeAbility == MergeAbility::Mergeable;
    };
    // The items needn't match each other: one mergeable item of level 5 and one of level 7 from
    // another group are enough.
    return knowsCrowns() && gameRunner.tableController->getItemsQuantity(isHigh) >= MinItemsCount;
}

void CrownSalePopUp::initContents()
{
    setColoredTitle(_("Tier Boost"), 0xefd52c);
    showAmount(crownAmount, sale->info->getFirstItemAmount());
}

}
