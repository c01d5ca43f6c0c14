#pragma once

#include "engine/core/task.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class CurrencyPrizesViewer;
class GGButton;
class StateLayout;
class UTweenable;
class UTweenAction;
class UTweenManager;
class WorldIconStorage;
struct TransactionBenefit;

enum class EventGoalState { NotClaimed = 0, ToClaim = 1, Claimed = 2 };

// A mark on the piggy bank's bar: one of the two goals, or a small prize, which jumps while it can be claimed.
class PiggyEventGoal final : public Component {
public:
    // Set by the layout. Only a prize has the parts from the tween runner on.
    Ref<StateLayout> eventGoalStateLayout;
    Ref<CandyLabel> amount;
    Ref<UTweenManager> tweenManager;
    Ref<UTweenable> node; // It jumps.
    Ref<SceneObject> infoWidgetPlace;
    Ref<GGButton> button;
    Ref<CurrencyPrizesViewer> prizesViewer;

    EventGoalState state() const { return currentState; }
    void changeGoalState(EventGoalState state);
    void setAmount(int newAmount) const;
    void disableJumpAnimation() const;
    // Flies a prize that isn't credited yet.
    Task<> showFlyAnimation(const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage) const;

private:
    void playJumpAnimation();
    Own<UTweenAction> jumpAnimation(float upTime, float downTime) const;

    EventGoalState currentState = EventGoalState::NotClaimed;
    Vector2 savedPosition;
};

}
