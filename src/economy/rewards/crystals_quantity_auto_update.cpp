/*
 * Keeps a HUD counter in step with the crystal balance: the base class is started first, then a
 * subscription passes new amounts to updateCount.
 */
#include "economy/rewards/crystals_quantity_auto_update.h"

#include "economy/rewards/crystals_manager.h"
#include "runtime/util/numbers_format.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_label.h"
#include "shop/crystals/crystals_route.h"

namespace quarrytide {

void CrystalsQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    takeWorldLook(PaymentCurrency::Crystals, nullptr);
    CrystalsManager::Instance().crystalsQuantity.subscribe(context, [this](int amount) { updateCount(amount); });
}

void CrystalsQuantityAutoUpdate::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    CrystalsRoute::startRoute(scene->referer(), scene->inGameEventInfo(), {}, false);
}

int CrystalsQuantityAutoUpdate::getCurrentCount()
{
    // Reads the balance straight from the manager, so no copy is kept here that could go stale.
    return CrystalsManager::Instance().crystalsQuantity.value();
}

void CrystalsQuantityAutoUpdate::updateDisplay(int newCount)
{
    // The layout must have set crystalsLabel before the first count is shown.
    crystalsLabel->setText(NumbersFormat::formatLongNumber(newCount));
}

}
