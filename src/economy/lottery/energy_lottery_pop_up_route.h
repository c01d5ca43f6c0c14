#pragma once

#include "economy/lottery/energy_lottery_pop_up.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

// Lets the player pick a prize. The callback hears whether one was taken.
class EnergyLotteryPopUpRoute final : public PopUpRoute<EnergyLotteryPopUp, bool> {
public:
    static void startRoute(Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, CallbackSuccess resultCallback);

private:
    Task<bool> showLotteryPopUp(Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene);
};

}
