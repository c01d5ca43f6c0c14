/*
 * Switches one cell between its wrapped gift and its prize. init() looks for a stored claim with
 * the cell's id and shows either that prize or a clickable gift. A later claim takes the same path
 * as a stored one, plus confetti and the flight of the energy.
 */
#include "economy/lottery/lottery_prize_widget.h"

#include "economy/lottery/energy_lottery_manager.h"
#include "economy/rewards/currency_prize_viewer.h"
#include "engine/ui/particles.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

void LotteryPrizeWidget::init(int cellId, const std::string& currentTable)
{
    worldIconStorage = GlobalIconStorage::Instance()->getWorldStorage(currentTable);
    const auto claims = EnergyLotteryManager::Instance().getCollectedData(currentTable);
    // A claimed cell returns before the click listener is added, so it can't be picked again.
    if (const auto claim = std::ranges::find(claims, cellId, &LotteryRewardData::id); claim != claims.end())
        return setCollectedRewardData(claim->rewardAmount);

    widgetLayout->setState(WidgetLayout::ReadyToClaim);
    widgetButton->signalOnClick.AddListener(this, [this, cellId] { onRewardClicked.Invoke(cellId); });
}

void LotteryPrizeWidget::setCollectedRewardData(int energyAmountReward)
{
    disableAbilityToClaim();
    widgetLayout->setState(WidgetLayout::Claimed);
    // Needs the icon storage that init() sets, so init() must have run first.
    prizeViewer->init(PaymentCurrency::Energy, energyAmountReward, *worldIconStorage);
}

Task<> LotteryPrizeWidget::claimReward(int reward)
{
    setCollectedRewardData(reward);
    particlesHolder->play();
    return prizeViewer->showFlyAnimation(PrizeAnimationStyle::Apply, DestinationPositions::Default);
}

void LotteryPrizeWidget::disableAbilityToClaim()
{
    // Cuts both links, from button to cell and from cell to pop-up. The face stays as it is.
    widgetButton->signalOnClick.RemoveAllListeners();
    onRewardClicked.RemoveAllListeners();
}

}
