/*
 * Shows the active sales and starts, cancels or prepares one for the current table. The sale id is
 * stored under SALE_ID_KEY; it decides whether drawWidget goes to drawSpecialMergeOffer, which
 * needs an item, or to drawStart, which needs the id alone. The group and item conditions narrow
 * the choice of items for the merge offer. isSaleDurationOk carries the outcome of startSale over
 * to the warning at the end of drawWidget.
 */
#include "devtools/pages/shop/sales_game_test.h"

#include "board/model/merge_item_group.h"
#include "board/rules/merge_rules.h"
#include "data/time/time_utils.h"
#include "devtools/pages/page_texts.h"
#include "shell/routes/mini_route.h"
#include "shell/scenes/game_scene.h"
#include "shell/tools/time_format.h"
#include "shop/payments/payments_manager.h"
#include "shop/sales/sale.h"
#include "shop/sales/sale_manager.h"
#include "shop/sales/sales_route.h"
#include "world/composition/merge_world_scene_base.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

namespace {
constexpr int64_t TEST_SALE_DURATION = TimeUtilsMS::hours(24);

// True for an item in the group of the top type, from the given level on, but not for the top
// itself.
bool leadsTo(const MergeItem& item, SpecialItemType top, int fromLevel)
{
    return MergeRules::isItemOnSpecialItemTypeGroup(&item, top) && item.level >= fromLevel
        && item.specialItemType != top;
}
}

// The special merge offer sells the last parts of an animal factory or a hero.
bool SalesGameTest::groupCondition(const MergeItemGroup& group) const
{
    // A group without items fails, as any_of finds nothing in it.
    return ItemsGameTestHelper::groupCondition(group) && std::ranges::any_of(group.items, [](const MergeItem* item) {
        return item->specialItemType == SpecialItemType::AnimalFactory
            || item->specialItemType == SpecialItemType::Hero;
    });
}

bool SalesGameTest::itemCondition(const MergeItem& item) const
{
    // Without a running game each item passes. With one, an item of level 3 in a hero's group
    // passes, while in an animal factory's group it takes level 4.
    return !runningGame() || leadsTo(item, SpecialItemType::AnimalFactory, 4)
        || leadsTo(item, SpecialItemType::Hero, 3);
}

void SalesGameTest::drawWidget()
{
    SaleManager& sales = SaleManager::Instance();
    initTableId();
    for (const auto& sale : sales.getActiveSales(tableId.value_or(""))) drawRunningSale(sale);
    Label("No sale");
    Label(fmt::format("Average Check: {}", PaymentsManager::Instance().getAverageCheck()));

    // Read before the dropdown, so a new choice is stored now and decides from the next draw on.
    const std::string currentSaleId = GetString(SALE_ID_KEY);
    DropdownFormatted(
        "Sale id", currentSaleId, PageTexts::keysOf(sales.salesToRegister),
        [this](const std::string& id) { SetString(SALE_ID_KEY, id); }, true);
    if (currentSaleId == "SpecialMergeOffer")
        drawSpecialMergeOffer();
    else
        drawStart(currentSaleId);

    if (Button("Reset sales history")) sales.resetAllSales();
    if (!isSaleDurationOk)
        HelpBoxWarning(
            "The sale was unable to start with original duration. Starting with TEST_SALE_DURATION instead.");
}

void SalesGameTest::drawRunningSale(const Own<Sale>& sale)
{
    // A sale without info shows no details, but can still be cancelled.
    if (const auto& info = sale->info) {
        const auto product = info->getPurchaseId();
        const auto price = SaleManager::getPrice(*info);
        Label("Sale id: " + info->getSaleId());
        Label("Purchase id: " + (product ? product->ToString() : ""));
        Label("Purchase price: " + (price ? price->ToString() : ""));
        Label("Sale table id: " + info->currentTableId);
        Label("Remaining time: " + PageTexts::timeUntil(sale->endTime));
    }
    if (!Button("Cancel")) return;
    SaleManager::Instance().finishActiveSale(sale);
    isSaleDurationOk = true;
}

void SalesGameTest::drawSpecialMergeOffer()
{
    updateForSaleGameTest();
    if (!Button("Start Sale") || !getItem()) return;
    MiniRouteParams params;
    params.item = getItem();
    params.currentTableId = tableId.value_or("");
    SalesRoute::tryToStartConcreteSale(SaleType::SpecialMerge, params);
}

void SalesGameTest::drawStart(const std::string& saleId)
{
    if (Button("Start Sale")) startSale(saleId);
    if (Button("Add to stand by")) {
        SaleManager::Instance().testMarkSaleAsReady(saleId);
        MergeWorldSceneBase::openCurrentScene();
    }
}

void SalesGameTest::startSale(const std::string& saleId)
{
    const auto info = SaleManager::Instance().getSaleInfoById(saleId);
    if (!info)
        return DisplayDialog("Error", "Sale with id not found: " + saleId + " Reason: Highest check is max.", "OK");

    const int64_t duration = info->getDuration();
    // A duration of -1 clears the flag, and the sale's end is set 24 hours from now; 0 is accepted
    // and sets the end to now. The flag keeps its value until the next start or cancel.
    isSaleDurationOk = duration >= 0;
    MiniRouteParams params;
    params.currentTableId = info->currentTableId = tableId.value_or("");
    SaleManager::Instance().startNewSale(info, BackendTime::Now() + (isSaleDurationOk ? duration : TEST_SALE_DURATION));
    // A sale without a route of its own starts all the same.
    if (const MiniRoute route = info->getCustomRoute()) route(GameScene::activeScene(), params);
}

}
