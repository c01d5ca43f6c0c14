/*
 * Offers the next stage of a pass for crystals and hands it over once it is paid. init works out
 * what the stage holds for this player and what it costs, and the buy button answers with that
 * price. createPopUp waits for the answer, and pays only after the pop-up has given it.
 */
#include "events/battle_pass/screens/battle_pass_buyout_offer.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/battle_pass_purchase.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/battle_pass/screens/last_chance.h"
#include "popups/pieces/required_item.h"
#include "shell/widgets/candy_button.h"
#include "shop/market/purchase_helpers.h"
#include "world/composition/world_icon_storage.h"

#include <vector>

namespace quarrytide {

Task<> BattlePassBuyoutOffer::createPopUp(
    Ref<GameScene> scene, Ref<BattlePassManager> manager, Ref<MergeGameRunner> gameRunner)
{
    std::optional<int> price;
    // An empty price means that the player left without buying, and only then does the last-chance
    // question decide on another round.
    do {
        price = co_await ask<BattlePassBuyoutOffer>(scene, [=](auto popUp) { popUp->init(*manager, *gameRunner); });
    } while (!price && co_await LastChance::wantsOfferAgain(scene));

    if (price && co_await BattlePassPurchase::pay(manager, "-stageBuyout", *price)) manager->buyoutNextStage();
}

int BattlePassBuyoutOffer::priceOf(const TransactionBenefit& rewards)
{
    // Each entry adds its rarity times its amount: three items of rarity 4 and one of rarity 10
    // make 22 before the rounding. An entry without a known item adds nothing.
    float rarity = 0;
    for (const MergeItemBenefit& items : rewards.mergeItems)
        if (const ItemRef item = items.item()) rarity += item->rarity * static_cast<float>(items.amount);
    return PurchaseHelpers::roundToNearest(rarity, 5);
}

void BattlePassBuyoutOffer::init(const BattlePassManager& manager, const MergeGameRunner& gameRunner)
{
    // This needs an active pass with a stage left to reach. MainBattlePassPopUp::makeLastOffer
    // asks for the offer only while the pass isn't done.
    const BattlePassRewardsInfo& next = *manager.activeBattlePass->getRewardInfo(manager.getNextStageId());
    std::vector<TransactionBenefit> rewards;
    if (next.rewardPassFree) rewards.push_back(*next.rewardPassFree);
    // Royal rewards count only for owners of the ticket, so that the prizes shown and the price
    // cover the same things.
    if (next.rewardPassRoyal && manager.isRoyalActive()) rewards.push_back(*next.rewardPassRoyal);
    const TransactionBenefit offered = BonusGiftExtensions::mergeBenefits(rewards);

    prizesViewer->init(offered, *gameRunner.worldIconStorage);
    // The width follows the number of tracks, not of items: with both tracks it is twice the item
    // width plus 100.
    contentBackground->width = static_cast<int>(rewards.size()) * static_cast<int>(RequiredItem::SIZE.x) + SIZE_OFFSET;

    const int price = priceOf(offered);
    buyButton->setCoinsQuantity(price);
    buyButton->signalOnClick.AddListener(this, [this, price] { answer(price); });
}

}
