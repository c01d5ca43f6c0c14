#pragma once

#include "world/pointers/item_pointer.h"

namespace quarrytide {

class AnimatedTimerIcon;
class CandyButton;
class CenteredTimer;
class StateLayout;

enum class TimerPointerLayout { Clear = 0, WithButton = 1, OnlyTimer = 2, WithAdIcon = 3, WithCrystalsButton = 4 };

// The countdown above an item that grows, rests or is being built, with the speed-up that is on offer.
class TimerItemPointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "TimerItemPointer";
    static void layOut(Ref<SceneObject> root);

    static constexpr int64_t FREE_SPEED_UP_TIME = 30999; // In milliseconds. The rest of a timer is free from here on.
    static constexpr int CRYSTAL_OFFER_TIME = 7000;

    Ref<CandyButton> button, crystalButton;
    Ref<PointerButtonClickHandler> crystalButtonClickHandler;
    Ref<StateLayout> layout;
    Ref<Sprite> timerSprite;
    Ref<AnimatedTimerIcon> animatedTimerIcon;
    Ref<CenteredTimer> centeredTimer;

    Subject<MergePoint> onCrystalButtonClick;

    void setEndTimeFromMergeItem(
        bool canSpeedUpForRv); // Shows the content's own timer, or nothing when it has run out.
    void setEndTime(BackendTime endTime, bool canSpeedUpForRv); // Leaves the layout as it is.
    void showCrystalButton(); // Offers the speed-up for crystals for a while, and points at it.
    bool canShowArrow() const { return _curLayout == TimerPointerLayout::WithCrystalsButton; }
    TimerPointerLayout curLayout() const { return _curLayout; }

    void init(Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info) override;
    void hide() override;
    void show() override;
    void setDepth(int basicDepth) override;
    Task<> playAnimationAsync(MergeItemAnimationType type, float delay, BackendTime endTime) override;

private:
    bool isCountingTo(BackendTime endTime) const;
    void countDownTo(BackendTime endTime);
    void subscribeToUpdates();
    void unsubscribeFromUpdates();
    void onTimerUpdate();
    void changeLayout(TimerPointerLayout newLayout);
    void onCrystalButtonTapped();
    Task<> offerCrystals();
    Task<> showTimerDecreasing(BackendTime endTime);

    TimerPointerLayout _curLayout = TimerPointerLayout::Clear;
    bool isBuildingItem = false;
    bool isAnimationRunning = false;
    bool canSpeedUp = false; // A rewarded video would shorten the timer.
    bool showCrystalSpeedUp = false;
    double offeredAt = 0; // The time of the last call for the crystals' button, in seconds of the game.
    Own<ISubjectContext> timerUpdateContext;
};

}
