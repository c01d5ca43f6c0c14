#pragma once

#include "economy/records/transaction_benefit.h"
#include "engine/core/task.h"
#include "engine/scene/component.h"
#include "events/battle_pass/battle_pass_types.h"

#include <functional>

namespace quarrytide {

class CandyLabel;
class GGButton;
class MainBattlePassPopUp;
class MergeItemSpriteViewer;
class Place;
class SceneObject;
class UTweenManager;

// The cell of one reward on a track of the battle pass. A tap collects the reward once its stage is reached.
class SingularBPItem : public Component {
public:
    static Ref<SingularBPItem> addTo(const Place& place, BattlePassStyle track); // The cell is hidden.

    // Set by the layout.
    Ref<MergeItemSpriteViewer> itemSprite;
    Ref<CandyLabel> countLabel;
    Ref<GGButton> collectButton;
    Ref<SceneObject> itemTaken, itemLocked, itemReady, arrow; // Marks.

    Ref<MainBattlePassPopUp> popUp;

    void setupItem(const TransactionBenefit& newReward, Ref<UTweenManager> runner, int id, bool isRoyal,
        std::function<void()> acquired);
    void refreshState();
    BattlePassState getCurrentState() const;
    bool isAvailable() const { return getCurrentState() == BattlePassState::ReadyToTake; }
    bool showNextArrow(); // False, and no arrow shows, when there is nothing to collect.
    void disableButton();

    void tryAcquireItem(); // The player's tap. It doesn't count while another reward flies.
    Task<> collectAwaitable(); // Ends when the reward has landed, or at once when it isn't ready.

private:
    Task<> collect();
    void animate(BattlePassState state);

    TransactionBenefit reward;
    int currentId = 0; // The stage.
    bool currentIsRoyal = false;
    Ref<UTweenManager> tween;
    std::function<void()> onAcquired;
};

}
