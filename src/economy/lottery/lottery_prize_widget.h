#pragma once

#include "engine/core/task.h"
#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class CurrencyPrizeViewer;
class GGButton;
class Particles;
class StateLayout;
class WorldIconStorage;

// One cell of the lottery: a wrapped gift, or the energy that it held today.
class LotteryPrizeWidget : public Component {
public:
    enum class WidgetLayout { ReadyToClaim = 0, Claimed = 1 };

    // Set by the layout.
    Ref<CurrencyPrizeViewer> prizeViewer;
    Ref<StateLayout> widgetLayout;
    Ref<GGButton> widgetButton;
    Ref<Particles> particlesHolder;

    SignalInt onRewardClicked; // Delivers the cell's id.

    void init(int cellId, const std::string& currentTable);
    Task<> claimReward(int reward); // Unwraps the gift. The task ends when the energy has flown to its counter.
    void disableAbilityToClaim();

private:
    void setCollectedRewardData(int energyAmountReward);

    Own<WorldIconStorage> worldIconStorage;
};

}
