/*
 * Fills a row with prize icons and flies them off at intervals. init turns each prize into an icon
 * through addIcon, or joins it to one through joinShownIcon, and the icons are listed in shown.
 * Flights work from a copy of that list by way of flyEach, while flying tracks the viewers in the
 * air so that icons of one currency can share a HUD widget. Until an init has got past its checks,
 * a flight ends at once.
 */
#include "economy/rewards/currency_prizes_viewer.h"

#include "board/model/merge_item_quantity.h"
#include "data/time/backend_time.h"
#include "economy/rewards/currency_prize_viewer.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "engine/core/waits.h"
#include "engine/ui/table.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr int usualPrizeInterval = 200; // ms

bool fliesAsPictures(PaymentCurrency currency)
{
    using enum PaymentCurrency;
    return currency == Item || currency == Ingredient || currency == TravelItem;
}
}

// ---- Showing --------------------------------------------------------------------------------------------------------

void CurrencyPrizesViewer::init(const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage)
{
    init(CurrencyPrizeLogic::getCurrencyPrizes(benefit), worldIconStorage);
}

void CurrencyPrizesViewer::init(std::vector<CurrencyPrizeInfo> newPrizes, const WorldIconStorage& worldIconStorage)
{
    if (!prizePrefab) return logError("[CurrencyPrizesViewer] prize prefab missing");
    if (!BackendTime::Now().isTimeValid()) return;
    prizes = std::move(newPrizes);
    prizeTable->object()->destroyChildren();
    // Entries without a viewer must go before the loop, because joinShownIcon reads through the
    // viewer of the entry it finds.
    std::erase_if(shown, [](const CurrencyPrizesViewerInfo& info) { return !info.viewer; });

    for (CurrencyPrizeInfo& prize : *prizes)
        if (!joinShownIcon(prize)) addIcon(prize, worldIconStorage);
    prizeTable->reposition();
}

// A prize with the very same item entry as the first icon of its currency flies from that icon.
bool CurrencyPrizesViewer::joinShownIcon(const CurrencyPrizeInfo& prize) const
{
    const auto first = std::ranges::find(shown, prize.currency, &CurrencyPrizesViewerInfo::currency);
    if (first == shown.end()) return false;
    std::vector<CurrencyPrizeInfo>& held = first->viewer->prizeInfos;
    // Plain currency icons have an empty list, so a second prize of coins never matches and gets
    // an icon of its own.
    if (std::ranges::find(held, prize.itemBenefit, &CurrencyPrizeInfo::itemBenefit) == held.end()) return false;
    held.push_back(prize);
    return true;
}

void CurrencyPrizesViewer::addIcon(CurrencyPrizeInfo& prize, const WorldIconStorage& worldIconStorage)
{
    // Done before the icon is named, set up and listed, so that all of these see the new currency
    // and the item flies to the travel destination.
    if (prize.itemBenefit && prize.itemBenefit->tableId != worldIconStorage.tableId)
        prize.currency = PaymentCurrency::TravelItem;

    const auto icon = prizePrefab.instantiate(prizeTable->object());
    icon->setName("prize_" + enumName(prize.currency));
    const auto viewer = icon->component<CurrencyPrizeViewer>();
    if (!viewer) {
        logError("[CurrencyPrizesViewer] Wrong prize prefab");
        return icon->destroy();
    }
    viewer->init(prize, worldIconStorage);
    shown.push_back({prize.currency, viewer});
}

// ---- Flying ---------------------------------------------------------------------------------------------------------

Task<> CurrencyPrizesViewer::showFlyAnimation(PrizeAnimationStyle style, DestinationPositions positions, int interval)
{
    return flyEach(
        [=, this](const CurrencyPrizesViewerInfo& icon) { return flyIcon(icon, style, positions); }, interval);
}

// Icons of one currency share a widget of the HUD. Each puts it back on landing, so those in the air lift it again.
Task<> CurrencyPrizesViewer::flyIcon(
    CurrencyPrizesViewerInfo icon, PrizeAnimationStyle style, DestinationPositions positions)
{
    flying.push_back(icon.viewer);
    if (fliesAsPictures(icon.currency))
        co_await icon.viewer->showItemFlyAnimation(style, positions);
    else
        co_await icon.viewer->showFlyAnimation(style, positions);
    // Taken out first, so that a landed icon doesn't lift the widget again for itself. Of two coin
    // icons, the first to land puts the coins widget back and the second, still flying, requests
    // it again.
    std::erase(flying, icon.viewer);
    for (const auto& other : flying)
        if (other && other->currency == icon.currency) other->requestPanel();
}

Task<> CurrencyPrizesViewer::showReverseFlyAnimation(
    PrizeAnimationStyle style, DestinationPositions positions, int interval)
{
    // Reverse flights bypass flyIcon: they don't put the widget back, so it needn't be lifted
    // again.
    return flyEach(
        [=](const CurrencyPrizesViewerInfo& icon) { return icon.viewer->showReverseFlyAnimation(style, positions); },
        interval);
}

Task<> CurrencyPrizesViewer::flyEach(Flight flight, int interval)
{
    if (!prizes) co_return;
    const std::vector<CurrencyPrizesViewerInfo> icons = shown; // The row may be filled anew meanwhile.
    std::vector<Task<>> flights;
    for (const CurrencyPrizesViewerInfo& icon : icons) {
        if (icon.viewer) flights.push_back(flight(icon));
        // Waits after the last icon too: three icons at 200 ms reach whenAll after about 600 ms.
        co_await delay(interval);
    }
    co_await whenAll(std::move(flights));
}

// Not a coroutine itself, so both references are used only before it returns and needn't outlive
// the call.
Task<> CurrencyPrizesViewer::showFlyAnimationAndHide(
    const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage, DestinationPositions positions)
{
    // If init returns early, the emptied list keeps the icons of an earlier reward from flying.
    clear();
    init(benefit, worldIconStorage);
    object()->setActive(false);
    return hideAfter(showFlyAnimation(PrizeAnimationStyle::SubtractBeforeApply, positions, usualPrizeInterval));
}

Task<> CurrencyPrizesViewer::hideAfter(Task<> flight)
{
    co_await flight;
    if (object()) object()->setActive(false);
}

}
