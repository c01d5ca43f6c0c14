#pragma once

#include "shell/widgets/consumable_auto_update.h"

namespace quarrytide {

// The place in the HUD that items fly to while they wait for room on the board. It shows no number.
class PendingContentQuantityAutoUpdate : public ConsumableAutoUpdate {
public:
    Template flyingPrize;

protected:
    Template flyingPrizePrefab() const override { return flyingPrize; }
    int getCurrentCount() override { return 0; }
    void updateDisplay(int) override { }
};

}
