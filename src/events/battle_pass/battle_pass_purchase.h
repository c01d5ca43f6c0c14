#pragma once

#include "engine/core/task.h"

#include <string>

namespace quarrytide {

class BattlePassManager;

struct BattlePassPurchase {
    // Takes crystals for a product of the running pass, whose id is that of the pass with this suffix. A player who is
    // short visits the shop first. Nothing is taken, and the result is false, when the crystals still don't suffice or
    // the pass is no longer the same.
    static Task<bool> pay(Ref<BattlePassManager> manager, std::string productSuffix, int price);
};

}
