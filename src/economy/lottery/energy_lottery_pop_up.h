#pragma once

#include "runtime/util/callback_success.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class LotteryPrizeWidget;
class MergeGameRunner;

// Shows the day's five gifts. The player picks one, its energy flies to the HUD, and the pop-up closes.
class EnergyLotteryPopUp : public PopUp {
public:
    static constexpr auto SCENE = "EnergyLotteryPopUp";
    static void layOut(Ref<SceneObject> root);
    // resultCall hears of a prize that was taken.
    static Task<bool> createPopUp(Ref<GameScene> parent, Ref<MergeGameRunner> gameRunner, CallbackSuccess resultCall,
        Fill<EnergyLotteryPopUp> callback = {});

    static constexpr int DEFAULT_LOTTERY_REWARD = 50; // What is won when every amount has been won today.
    static constexpr int TUTORIAL_REWARD = 100;

    // Set by the layout.
    std::vector<Ref<LotteryPrizeWidget>> prizeWidgets; // A cell's id is its index.
    Ref<Panel> contentPanel, rewardsPanel;

    std::vector<int> possibleRewards{10, 20, 30, 40, 50, 60, 70, 80, 90, 100};

    void init(Ref<MergeGameRunner> runner, CallbackSuccess resultCall);
    int getRandomReward() const; // No amount is won twice on one day.
    bool tryToClose() override { return canBeClosed && PopUp::tryToClose(); }

private:
    Task<> claimReward(int cellId);
    void payOut(int cellId, int amount) const;

    Ref<MergeGameRunner> gameRunner;
    CallbackSuccess onFinish;
    bool canBeClosed = true;
};

}
