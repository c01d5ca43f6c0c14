/*
 * Makes the HUD's market button beckon while a free chest can be taken, and opens the market on a
 * click. Each player update renews the icon, and the click asks about the chest again to choose
 * the tab.
 */
#include "popups/market/market_quantity_auto_update.h"

#include "backend/player/merge_api.h"
#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "popups/market/market_route.h"
#include "shell/scenes/game_scene.h"
#include "shop/market/purchases_history_manager.h"
#include "tutorials/widgets/lockable_button.h"
#include "world/feedback/animated_icon.h"

namespace quarrytide {

void MarketQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    // The base goes first, since the subscription uses its context.
    UIButtonAutoUpdate::onGameStart(runner);
    MergeApi::Instance().playerUpdate.subscribe(context, [this] { updateAnimatedIcon(); });
}

bool MarketQuantityAutoUpdate::isFreeChestAvailable() const
{
    // Before a game has started there is no runner, and the answer is no.
    return gameRunner && PurchasesHistoryManager::Instance().isFreeChestAvailable(gameRunner->currentPlayerLevel());
}

void MarketQuantityAutoUpdate::updateAnimatedIcon() const
{
    if (!exists()) return;
    // A locked button stays quiet even when a chest waits, as a click would only bring the toast.
    const bool isChestWaiting = isFreeChestAvailable() && !lockableButton->isLocked;
    animatedIcon->callForAttention(isChestWaiting ? AnimatedIconState::Ready : AnimatedIconState::None);
}

void MarketQuantityAutoUpdate::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    if (lockableButton->isLocked) return scene->showToast(Translation::_("Keep playing to unlock!"));
    const ItemsTabs tab = isFreeChestAvailable() ? ItemsTabs::Special : ItemsTabs::Banknotes;
    MarketRoute::startRoute(scene->referer(), tab, scene->inGameEventInfo(), {}, false);
}

}
