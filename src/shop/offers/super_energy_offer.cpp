/*
 * Offers energy on a shortage, but lets a flying object carry the offer first. The route checks
 * the tutorial, the shortage event and the rival energy sale before it tries to start. plan then
 * launches the flight, a tap continues to the usual pop-up, and a successful purchase is reported
 * back to the flight controller.
 */
#include "shop/offers/super_energy_offer.h"

#include "board/controllers/i_energy_controller.h"
#include "board/game/i_fly_bonus_controller.h"
#include "board/game/merge_game_runner.h"
#include "data/translations/lazy_translation.h"
#include "shop/offers/energy_flash_offer.h"
#include "shop/sales/sale.h"
#include "shop/sales/sale_manager.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void SuperEnergyOfferSaleRoute::registerOffer(Scene scene, Runner gameRunner)
{
    const auto energy = gameRunner->getController<IEnergyController>();
    energy->onNotEnoughEnergy().subscribe(scene->context, [gameRunner](bool isEnergyBought) {
        if (checkCondition(isEnergyBought)) tryToStart(gameRunner);
    });
}

bool SuperEnergyOfferSaleRoute::checkCondition(bool isEnergyBought)
{
    // The event's flag also counts: a shortage reported with isEnergyBought set starts nothing.
    return TutorialManager::Instance().TutorialFreeEnergy->finishedTimes() > 1 && !isEnergyBought
        && !SaleManager::Instance().isSaleActiveById(EnergyFlashSaleOfferInfo::SALE_ID);
}

// The pop-up waits for a tap on the flying offer.
void SuperEnergyOfferSaleRoute::plan()
{
    if (gameRunner) saleFlyLogic = gameRunner->getFlyBonusController(FlyBonusType::FlySale);
    if (!saleFlyLogic) return;
    // The qualified call reaches the base plan directly. A plain virtual call would come back here
    // and launch another flight. The callback captures a handle to the route because the tap comes
    // later.
    saleFlyLogic->launchFlyBonus(FlySaleType::SuperEnergy, [self = ownOf(*this)] { self->SaleFlow::plan(); });
}

void SuperEnergyOfferSaleRoute::onPurchaseEnd(bool success)
{
    BaseSalesRoute::onPurchaseEnd(success);
    // saleFlyLogic is set in plan, so it may be null here, and a failed purchase isn't reported to
    // it.
    if (success && saleFlyLogic) saleFlyLogic->saleBought(FlySaleType::SuperEnergy);
}

void SuperEnergyOfferPopUp::initContents()
{
    setColoredTitle(_("Super Energy Offer"), labelColor);
    showAmount(energyAmount, sale->info->getEntityTypeAmount(EntityType::Energy));
}

}
