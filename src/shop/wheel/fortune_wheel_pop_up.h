#pragma once

#include "economy/records/transaction_benefit.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;
class CurrencyPrizesViewer;
class FortuneWheelCategory;
class StateLayout;
class Wheel;
class WorldIconStorage;

enum class FortuneWheelStyles { WheelLayout = 0, ClaimReward = 1 };
enum class FortuneWheelButtonsLayout { FreeSpin = 0, VideoAndCrystals = 1, Crystals = 2, Video = 3, NoSpins = 4 };

// Shows the wheel with the spins that are left, and after each spin its prize. It closes when no paid spin is left.
class FortuneWheelPopUp : public PopUp {
public:
    static constexpr auto SCENE = "FortuneWheelPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(
        Ref<GameScene> parent, Own<WorldIconStorage> worldIconStorage, Fill<FortuneWheelPopUp> callback);

    // Set by the layout.
    Ref<CandyLabel> popupTitle;
    Ref<Wheel> fortuneWheel;
    Ref<StateLayout> fortuneWheelPopUpStyle, buttonsLayout;
    Ref<CandyButton> freeSpin, videoSpin, crystalsSpin, getReward;
    Ref<CurrencyPrizesViewer> prizesViewer;
    Ref<FortuneWheelCategory> rewardItem;

    bool isAnimationRunning = false; // A spin or a flight is under way.

    Task<> update(); // Flies the prize that is shown, and then offers the next spin.
    Task<> startWheel();
    void showReward(int rewardIndex, bool isX2Spin);
    void activateButtons(bool areActive);
    bool tryToClose() override;

private:
    void showSectors() const;
    void onSpinsChanged() const;
    void offerSpins() const;
    Task<> tryShowSpinRewardVisual(bool closePopUp);
    Task<> showItemFly(TransactionBenefit reward);

    std::optional<TransactionBenefit> savedReward; // It is credited and shown, but hasn't flown to the counters yet.
    Own<WorldIconStorage> worldIconStorage;
};

}
