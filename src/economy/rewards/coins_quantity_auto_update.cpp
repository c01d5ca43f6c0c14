#include "economy/rewards/coins_quantity_auto_update.h"

#include "economy/rewards/coins_manager.h"
#include "runtime/util/numbers_format.h"
#include "shell/widgets/candy_label.h"

namespace quarrytide {

void CoinsQuantityAutoUpdate::onGameStart(Ref<MergeGameRunner> runner)
{
    UIButtonAutoUpdate::onGameStart(runner);
    takeWorldLook(PaymentCurrency::Coins, nullptr);
    CoinsManager::Instance().coinsQuantity.subscribe(context, [this](int amount) { updateCount(amount); });
}

int CoinsQuantityAutoUpdate::getCurrentCount()
{
    return CoinsManager::Instance().coinsQuantity.value();
}

void CoinsQuantityAutoUpdate::updateDisplay(int newCount)
{
    coinsLabel->setText(NumbersFormat::formatLongNumber(newCount));
}

}
