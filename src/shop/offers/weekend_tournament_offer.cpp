/*
 * Ties an offer to the weekend's tournament. Each merge on the board is a chance to start it, but
 * only while the tournament is active and counting points, and its duration is read from the
 * tournament's settings. The pop-up then fills the amounts and chooses the helper's picture from
 * the sale's description.
 */
#include "shop/offers/weekend_tournament_offer.h"

#include "board/model/merge_item.h"
#include "data/translations/lazy_translation.h"
#include "data/translations/translation.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "shell/widgets/candy_label.h"
#include "shop/sales/sale.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
bool isTournamentCountingPoints()
{
    const WeekendTournamentManager& tournamentManager = WeekendTournamentManager::Instance();
    return tournamentManager.isTournamentActive() && tournamentManager.arePointsCounted();
}
}

bool WeekendTournamentOfferInfo::isStartConditionFullFilled()
{
    // Replaces the level check of ThemedOfferInfo completely, so the minimum level in the table's
    // row plays no part.
    return isTournamentCountingPoints();
}

int64_t WeekendTournamentOfferInfo::getDuration() const
{
    // Stands in for the zero that the table's row holds as ownRule.
    return WeekendTournamentManager::Instance().timeSettings.duration;
}

void WeekendTournamentOfferRoute::registerOffer(Scene scene, Runner gameRunner)
{
    onEachMerge(scene, gameRunner, [gameRunner](const MergeItem&) {
        // The merged item does not matter, only that a merge happened. Asking here first spares a
        // start attempt on merges outside the tournament.
        if (isTournamentCountingPoints()) tryToStart(gameRunner);
    });
}

void WeekendTournamentOfferPopUp::initContents()
{
    setColoredTitle(_("Weekend Tournament"), labelColor);
    showAmount(crystalAmount, sale->info->getCrystalAmount());
    // Dividing by the value of one minute turns the stored amount into a count: an amount equal to
    // thirty times minutes(1) reads as 30.
    const auto minutes = sale->info->getEntityTypeAmount(EntityType::UnlimitedEnergy) / MergeItem::minutes(1);
    energyAmount->setText(fmt::format("{} {}", minutes, Translation::_("Minutes")));

    showAmount(crownOrWorkerAmount, sale->info->getSecondItemAmount());
    const auto helper = sale->info->getSecondItem();
    // A missing helper, or one without an item, counts as no crown, so the worker's picture is
    // shown.
    const bool isCrown = helper && helper->item() && helper->item()->groupId == "tape-item";
    crownImage->setActive(isCrown);
    bonusWorkerImage->setActive(!isCrown);
}

}
