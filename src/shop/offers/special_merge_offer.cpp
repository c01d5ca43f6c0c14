/*
 * Sells two more of a piece the player has just merged, at a price point chosen by the piece's
 * rarity. The route passes the merged item on as it tries to start the sale, and tierFor then
 * derives both product and discount from the sale's item, so the two can't disagree. An item with
 * no tier gets no product, which keeps the sale from starting.
 */
#include "shop/offers/special_merge_offer.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "board/rules/merge_rules.h"
#include "board/tables/merge_tables_manager.h"
#include "board/tables/table_ids.h"
#include "data/translations/lazy_translation.h"
#include "shell/widgets/candy_label.h"
#include "shop/sales/sale.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"

#include <algorithm>

namespace quarrytide {

namespace {
struct SpecialMergeTier {
    float shareOfWorth; // What the player pays for.
    float limit; // Of that share.
    int discount; // In percent.
    const char* pricePoint;
    const char* product;
};

// The search takes the first step that fits, so the steps must stay ordered from cheap to dear. A
// large limit placed early would hide those after it.
constexpr SpecialMergeTier specialMergeTiers[] = {
    {0.7f, 60, 30, "p5", "special_merge_p5_1"},
    {0.7f, 140, 30, "p5", "special_merge_p5_2"},
    {0.7f, 350, 30, "p10", "special_merge_p10"},
    {0.7f, 860, 30, "p20", "special_merge_p20"},
    {0.6f, 1840, 40, "p40", "special_merge_p40"},
    {0.4f, 3060, 60, "p60", "special_merge_p60"},
};

const SpecialMergeTier* tierFor(const MergeItem* item)
{
    if (!item) return nullptr;
    // Rarity 90 gives a worth of 180, and 180 * 0.7 = 126 passes 60 but fits 140, so the second
    // step applies. Rarity 1000 gives 2000, whose 1400 exceeds 860, but 2000 * 0.6 = 1200 fits
    // p40. Rarity 4000 fits no step, as 8000 * 0.4 = 3200 exceeds 3060.
    const float worth = item->rarity * SpecialMergeOfferInfo::ITEMS;
    const auto tier = std::ranges::find_if(
        specialMergeTiers, [worth](const SpecialMergeTier& one) { return worth * one.shareOfWorth <= one.limit; });
    return tier == std::end(specialMergeTiers) ? nullptr : &*tier;
}
}

void SpecialMergeOfferInfo::initPurchaseId()
{
    // Cleared first, so an item without a tier doesn't keep the product of an earlier one. Both
    // tables get the same product.
    currentProductId = {};
    if (const SpecialMergeTier* tier = tierFor(saleItem))
        for (const char* tableId : {MAIN_TABLE_ID, SECOND_TABLE_ID})
            currentProductId.set(tableId, PaymentProductId{tier->pricePoint, tier->product});
}

int SpecialMergeOfferInfo::getDiscountAmount()
{
    const SpecialMergeTier* tier = tierFor(saleItem);
    return tier ? tier->discount : 0;
}

std::optional<TransactionBenefit> SpecialMergeOfferInfo::getSaleBenefit(const std::string& tableId)
{
    auto benefit = TransactionBenefit::crystalsBenefit(getCrystalAmount());
    // This needs a sale item. The start condition ensures one, because without it there is no
    // product.
    benefit.mergeItems.emplace_back(
        saleItem->serializeId(), ITEMS, ItemListBuilder::getItemGroupTableId(saleItem->groupId, tableId));
    return benefit;
}

void SpecialMergeOfferSaleRoute::registerOffer(Scene scene, Runner gameRunner)
{
    onEachMerge(scene, gameRunner, [gameRunner](const MergeItem& merged) {
        if (gameRunner->currentPlayerLevel() >= MIN_LEVEL && checkCondition(merged)) tryToStart(gameRunner, &merged);
    });
}

bool SpecialMergeOfferSaleRoute::checkCondition(const MergeItem& merged)
{
    const auto isPieceOf = [&merged](SpecialItemType goal) {
        // The goal itself lies in the same group but is no longer a piece, so it is ruled out.
        return MergeRules::isItemOnSpecialItemTypeGroup(&merged, goal) && merged.specialItemType != goal;
    };
    // Pieces of a factory qualify from level 4, those of a hero from level 3.
    return (isPieceOf(SpecialItemType::AnimalFactory) && merged.level > 3)
        || (isPieceOf(SpecialItemType::Hero) && merged.level > 2);
}

std::string SpecialMergeOfferPopUp::rewardTableId() const
{
    return sale->info->currentTableId;
}

void SpecialMergeOfferPopUp::initContents()
{
    setColoredTitle(_("Special Merge Offer"), labelColor);
    showAmount(itemAmount, SpecialMergeOfferInfo::ITEMS);
    showAmount(crystalAmount, sale->info->getCrystalAmount());
    discountAmount->setText(std::to_string(sale->info->getDiscountAmount()) + '%');
    const auto item =
        MergeTablesManager::Instance().mergeItemsRendering()->getSpriteParametersForItem(*sale->info->saleItem);
    for (const auto& viewer : {itemSptite, itemInTile}) viewer->setupSpriteWithParameters(item);
}

}
