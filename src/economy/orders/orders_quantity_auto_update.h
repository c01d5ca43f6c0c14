#pragma once

#include "board/controllers/order_status.h"
#include "world/hud/ui_button_auto_update.h"

namespace quarrytide {

class AnimatedIcon;
class LockableButton;

// The HUD's button to the orders. It counts nothing, and asks for attention while an order can be started or collected.
// It is locked until the player has met orders: in the main world by their tutorial, in the second one by its hero.
class OrdersQuantityAutoUpdate : public UIButtonAutoUpdate {
public:
    // Set by the layout.
    Template prizePrefab;
    Ref<AnimatedIcon> animatedIcon;
    Ref<LockableButton> lockableButton;

    void onGameStart(Ref<MergeGameRunner> runner) override;
    void onClick(Ref<MergeGameRunner> runner, Ref<GameScene> scene) override;
    void activateButton() override; // Also unlocks it.

private:
    Template flyingPrizePrefab() const override { return prizePrefab; }
    int getCurrentCount() override { return 0; }
    void updateDisplay(int) override { }

    void onGameStartMainWorld();
    void onGameStartSecondWorld();
    void refreshStatusMainWorld();
    void refreshStatusSecondWorld();
    bool isHeroOnMap() const;
    void onLockedContentClick(GameScene& scene) const;
    void onOpenedContentClick(Ref<GameScene> scene) const;
    void updateOrderStatus(OrderStatus status) const;
};

}
