/*
 * Shows the player's coins on a button and opens the market when it is clicked. After the game
 * starts, each change of CoinsManager's amount is passed to updateCount, and updateDisplay writes
 * the formatted number to the label.
 */
#include "economy/rewards/coins_quantity_auto_update.h"

#include "backend/player/api.h"
#include "backend/records/player.h"
#include "economy/rewards/coins_manager.h"
#include "popups/market/market_route.h"
#include "runtime/util/numbers_format.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_label.h"

namespace quarrytide {

void CoinsQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    takeWorldLook(PaymentCurrency::Coins, nullptr);
    // Listens to the manager for changes, whereas getCurrentCount reads the player record, which
    // can be ahead of it.
    CoinsManager::Instance().coinsQuantity.subscribe(context, [this](int amount) { updateCount(amount); });
}

void CoinsQuantityAutoUpdate::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    MarketRoute::startRoute(scene->referer(), ItemsTabs::Banknotes, make<InGameEventInfo>(), {}, false);
}

// The record knows a merge's coins when they take off. The manager hears of them only with the merged board.
int CoinsQuantityAutoUpdate::getCurrentCount()
{
    // Before a player is loaded, the count is 0.
    const auto player = Api::Instance().currentPlayer();
    return player ? player->coreData->coins : 0;
}

void CoinsQuantityAutoUpdate::updateDisplay(int newCount)
{
    coinsLabel->setText(NumbersFormat::formatLongNumber(newCount));
}

}
