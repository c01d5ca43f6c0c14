/*
 * Connects a counter of the HUD with its button and the running game. onGameStart() must come
 * before prizes can fly here or takeWorldLook() can be called, as both need the game runner.
 */
#include "world/hud/ui_button_auto_update.h"

#include "board/game/merge_game_runner.h"
#include "engine/ui/sprite.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/framework/tutorial_progress.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

void UIButtonAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    gameRunner = runner;
    if (disableAutoActions) return;
    // The runner and the scene are looked up at each click, not when the listener is added.
    button->signalOnClick.AddListener(this, [this] { onClick(gameRunner, GameScene::activeScene()); });
}

void UIButtonAutoUpdate::activateButton()
{
    button->object()->setActive(true);
}

void UIButtonAutoUpdate::deactivateButton()
{
    button->object()->setActive(false);
}

int UIButtonAutoUpdate::getCustomCalculationNewCount(int newCount, int currentCount)
{
    // With 5 pending and a current count of 100, a landing of 3 shows 98 and leaves 2 pending.
    // When those land, it shows 100.
    const int pending = subtractCustom;
    const int added = std::max(0, newCount);
    subtractCustom = std::max(0, pending - added);
    return std::max(0, currentCount + added - pending);
}

// A task that was completed on the way out pays while the world loads, before the counters have started.
Ref<IConsumablePrizeFlyingPiece> UIButtonAutoUpdate::createPrizePiece()
{
    return gameRunner ? ConsumableAutoUpdate::createPrizePiece() : nullptr;
}

void UIButtonAutoUpdate::takeWorldLook(PaymentCurrency currency, const Ref<Sprite>& icon)
{
    const WorldUiElementStorage* look = gameRunner->worldIconStorage->getUiElementStorage(currency);
    // A currency without a look in this world keeps the piece and the icon it had.
    if (!look) return;
    prefabFlyingPiece = look->flyingPrefab;
    if (icon) icon->picture = look->sprite;
}

void UIButtonAutoUpdate::hideButtonUntilFinished(const TutorialProgress& tutorial)
{
    // For a finished tutorial the button stays as it is, even if it is hidden.
    if (tutorial.isFinished()) return;
    deactivateButton();
    tutorial.onFinished.subscribe(context, [this] { activateButton(); });
}

}
