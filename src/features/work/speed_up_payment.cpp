/*
 * Prices the rest of a running timer in crystals and takes the payment, in two separate calls.
 * Agreeing on a price can suspend while the player is led to the shop, so the conditions are
 * tested before the wait and again after it. Paying tests none of them and needs a price that was
 * agreed just before.
 */
#include "features/work/speed_up_payment.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_item.h"
#include "economy/rewards/crystals_manager.h"
#include "economy/rewards/ensure_enough_crystals_route.h"
#include "features/work/item_timer.h"

namespace quarrytide {

namespace {

std::string speedUpProductId(const MergeItem& item)
{
    return "speed-up-item:" + item.serializeId();
}

}

Task<std::optional<int>> SpeedUpPayment::agreeOnPrice(Ref<MergeGameRunner> runner, Own<MergeCellContent> content)
{
    if (!content || !ItemTimer::runs(*content)) co_return std::nullopt;
    // The end time identifies the timer that was priced. If the item has moved on to another step
    // during the wait, its end time differs and the old price is dropped.
    const BackendTime end = content->lastItemRespawn;
    const int price = runner->mergeMechanics->getSpecialItemSpeedUpPrice(content);
    const PurchaseReferer referer{RefererCategory::SpeedUpItem, speedUpProductId(*content->item)};
    if (!co_await EnsureEnoughCrystalsRoute::ensureEnoughInStore(price, referer, make<InGameEventInfo>()))
        co_return std::nullopt;

    const bool isOnBoard = runner && runner->isOpen() && contentOf(runner->getCell(content)) == content;
    if (!isOnBoard || content->lastItemRespawn != end || !ItemTimer::runs(*content)) co_return std::nullopt;
    co_return price;
}

void SpeedUpPayment::pay(const MergeItem& item, int price)
{
    CrystalsManager::Instance().subtractCrystals(
        speedUpProductId(item), price, RefererCategory::SpeedUpItem, nullptr, make<InGameEventInfo>());
}

}
