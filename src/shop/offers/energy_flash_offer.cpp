/*
 * Tries to start the energy sale when the energy controller reports a shortage, provided the free
 * energy tutorial has finished often enough. The info adds a minimum launch count to the common
 * start conditions.
 */
#include "shop/offers/energy_flash_offer.h"

#include "backend/player/api.h"
#include "board/controllers/i_energy_controller.h"
#include "board/game/merge_game_runner.h"
#include "data/translations/lazy_translation.h"
#include "shop/sales/sale.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

bool EnergyFlashSaleOfferInfo::isStartConditionFullFilled()
{
    return ThemedOfferInfo::isStartConditionFullFilled() && Api::Instance().currentPlayer()->launch >= MIN_LAUNCH;
}

// The first two shortages belong to the lesson that gives free energy.
void EnergyFlashSaleRoute::registerOffer(Scene scene, Runner gameRunner)
{
    gameRunner->getController<IEnergyController>()->onNotEnoughEnergy().subscribe(scene->context, [gameRunner] {
        // A count of 0 or 1 holds the offer back, and from 2 on each shortage tries to start it.
        if (TutorialManager::Instance().TutorialFreeEnergy->finishedTimes() > 1) tryToStart(gameRunner);
    });
}

void EnergyFlashSalePopUp::initContents()
{
    setColoredTitle(_("Energy Flash Sale"), labelColor);
    explainChest("ingredient-chest", 2);
    // Energy is looked up by its type, while the chests are the sale's first item.
    showAmount(energyAmount, sale->info->getEntityTypeAmount(EntityType::Energy));
    showAmount(ingredientAmount, sale->info->getFirstItemAmount());
}

}
