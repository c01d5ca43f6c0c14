#pragma once

#include "economy/records/currencies.h"
#include "shell/widgets/consumable_auto_update.h"

namespace quarrytide {

class GameScene;
class GGButton;
class ISubjectContext;
class MergeGameRunner;
class Sprite;
class TutorialProgress;

// A counter of the HUD with its button. The world scene starts it once, with its running game.
class UIButtonAutoUpdate : public ConsumableAutoUpdate {
public:
    // Set by the layout.
    bool disableAutoActions = false; // When set, the scene wires the button's clicks.
    Ref<GGButton> button;
    Ref<ISubjectContext> context; // The counter's subscriptions end with it.

    Ref<MergeGameRunner> gameRunner;

    virtual void onGameStart(Ref<MergeGameRunner> runner);
    virtual void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) { }
    virtual void activateButton();
    void deactivateButton();

    Ref<IConsumablePrizeFlyingPiece> createPrizePiece() override;

    // For counters with customCalculation: the number to show while flights still have something to bring. Whatever
    // has just landed, `newCount`, is no longer pending afterwards.
    int getCustomCalculationNewCount(int newCount, int currentCount);

protected:
    Template flyingPrizePrefab() const override { return prefabFlyingPiece; }

    // Takes the flying piece, and the icon if there is one, from the look that the currency has in this world.
    void takeWorldLook(PaymentCurrency currency, const Ref<Sprite>& icon);
    void hideButtonUntilFinished(const TutorialProgress& tutorial);

private:
    Template prefabFlyingPiece;
};

}
