#include "features/extra_object/extra_object_bonus_route.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/records/transaction_benefit.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "engine/core/numbers.h"
#include "shell/widgets/candy_button.h"
#include "shop/monetization/monetization_manager.h"

#include <fmt/format.h>

namespace quarrytide {

ExtraObjectBonusRoute::ExtraObjectBonusRoute(ExtraObjectBonusPopUp::Params params, Ref<MergeGameRunner> gameRunner)
    : data(std::move(params))
    , gameRunner(gameRunner)
    , eventInfo(gameRunner->tableController->eventInfo())
    , price(MonetizationManager::Instance().getCrystalsPriceExtraObject(*data.extraObjectItem))
{
}

Task<bool> ExtraObjectBonusRoute::startRouteAsync(
    ExtraObjectBonusPopUp::Params params, Ref<GameScene> scene, Ref<MergeGameRunner> gameRunner)
{
    const auto route = make<ExtraObjectBonusRoute>(std::move(params), gameRunner);
    return route->openPopUp(scene, false, [route] { route->fillPopUp(); });
}

void ExtraObjectBonusRoute::fillPopUp()
{
    const float discount = CrystalsManager::getExtraObjectDiscount(data.extraObjectItem->rarity);
    popUp->init(data);
    popUp->crystalsButton->setCoinsQuantity(price);
    popUp->discountAmount->setText(fmt::format("-{0}%", roundToInt(discount * 100)));
    popUp->onCrystalClick.AddListener(this, [this] { forget(crystalsClickedExtraObject()); });
}

Task<> ExtraObjectBonusRoute::crystalsClickedExtraObject()
{
    if (!choose()) co_return;
    const PurchaseReferer referer{
        RefererCategory::ExtraObject, "extra_object_hard_" + data.extraObjectItem->serializeId()};
    const bool canPay = co_await EnsureEnoughCrystalsRoute::ensureEnoughInStore(price, referer, eventInfo);
    const bool isBought = canPay && isOpen() && gameRunner && gameRunner->isOpen();
    if (isBought) {
        const TransactionBenefit benefit = createBenefit();
        CrystalsManager::Instance().subtractCrystals(
            referer.refererId, price, referer.referer, &benefit, make<InGameEventInfo>());
    }
    report(isBought);
    hidePopUp();
}

TransactionBenefit ExtraObjectBonusRoute::createBenefit() const
{
    const MergeItem& item = *data.extraObjectItem;
    return TransactionBenefit::mergeItemBenefit(item.groupId, item.level, 1, gameRunner->currentTableId());
}

}
