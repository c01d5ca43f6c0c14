/*
 * Leads the offer of an extra object from the pop-up to the payment. The price is fetched once,
 * when the route is made, so the button shows the same amount that a tap then pays. The answer of
 * the payment ends the route.
 */
#include "features/extra_object/extra_object_bonus_route.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/crystals_payment.h"
#include "engine/core/numbers.h"
#include "shell/widgets/candy_button.h"
#include "shop/monetization/monetization_manager.h"

#include <fmt/format.h>

namespace quarrytide {

// The params are moved into data, so the price is read from there. This needs data to be declared
// before price. The runner must exist here, as its table controller is asked at once.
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
    // The route keeps a copy of the params, because the pop-up needs them as well.
    return make<ExtraObjectBonusRoute>(params, gameRunner)->openPopUp(scene, params);
}

void ExtraObjectBonusRoute::initButtons()
{
    const float discount = CrystalsManager::getExtraObjectDiscount(data.extraObjectItem->rarity);
    popUp->crystalsButton->setCoinsQuantity(price);
    // The discount is a fraction: 0.25 is shown as -25%.
    popUp->discountAmount->setText(fmt::format("-{0}%", roundToInt(discount * 100)));
    onTap(popUp->onCrystalClick, &ExtraObjectBonusRoute::crystalsClickedExtraObject);
}

bool ExtraObjectBonusRoute::isOffered() const
{
    // The board may have gone while the pop-up was open, so the runner is checked before it is
    // asked.
    return isOpen() && gameRunner && gameRunner->isOpen();
}

Task<> ExtraObjectBonusRoute::crystalsClickedExtraObject()
{
    const MergeItem& item = *data.extraObjectItem;
    // The payment is a local of the coroutine and so lives until the awaited call has answered.
    const CrystalsPayment payment{.price = price,
        .referer = {RefererCategory::ExtraObject, "extra_object_hard_" + item.serializeId()},
        .event = make<InGameEventInfo>(),
        .prize = TransactionBenefit::mergeItemBenefit(item.groupId, item.level, 1, gameRunner->currentTableId()),
        .eventInShop = eventInfo};
    finish(co_await CrystalsPayment::pay(payment, stillOffered()));
}

}
