#pragma once

#include "engine/core/task.h"
#include "shop/piggy_bank/piggy_prize.h"

namespace quarrytide {

class MergeGameRunner;
class PiggyEventManager;
class PiggyEventPopUp;

// Opens the piggy bank's pop-up and carries out the buy-out.
class PiggyEventRoute final : public Object {
public:
    static Task<> startRoute(Ref<PiggyEventManager> manager); // Ends when the pop-up is gone.

    explicit PiggyEventRoute(Ref<PiggyEventManager> manager);

    const Ref<PiggyEventManager> manager;
    const Ref<MergeGameRunner> gameRunner;

private:
    // What the player pays for, as it was when he pressed the button.
    struct Offer {
        int crystals = 0;
        std::vector<PiggyPrize> prizes;
    };

    Task<> openPopUp();
    Task<> onRealMoneyButtonCLicked();
    Task<> processResult(bool result, Offer offer);

    Ref<PiggyEventPopUp> currentPopUp;
};

}
