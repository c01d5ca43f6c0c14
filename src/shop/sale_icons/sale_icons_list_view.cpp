/*
 * Keeps the column of icons in step with the active sales of the current table.
 * updateSaleButtons() compares those sales with instantiatedSales and rebuilds all icons if
 * something differs. onSaleFinished() takes out a single icon at once but leaves its entry, and
 * the next update notices the gap. init() has to come first, as updates do nothing without a game
 * runner.
 */
#include "shop/sale_icons/sale_icons_list_view.h"

#include "board/game/merge_game_runner.h"
#include "engine/ui/panel.h"
#include "engine/ui/table.h"
#include "shell/tools/widget_toolkit_extensions.h"
#include "shop/sale_icons/sale_icon.h"
#include "shop/sales/sale_manager.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

void SaleIconsListView::init(Ref<MergeGameRunner> runner, Ref<ISubjectContext> context)
{
    gameRunner = runner;
    // The callback holds a plain this, so the context must not outlive the view.
    SaleManager::Instance().saleFinished.subscribe(context, [this](const Own<Sale>& sale) { onSaleFinished(sale); });
}

void SaleIconsListView::setDepth(int depth)
{
    salesPanel->depth = depth;
}

// Each sale that starts or finishes calls this, also one without an icon. So icons that are still right stay, and the
// column stays where the player has scrolled it until it has other sales.
void SaleIconsListView::updateSaleButtons()
{
    if (!gameRunner || !gameRunner->isOpen()) return;
    SaleManager& manager = SaleManager::Instance();
    manager.finishActiveSaleIfNeeded();
    auto sales = manager.getActiveSales(gameRunner->currentTableId()); // It may start one and run this in between.
    // A sale with a duration below 1 stays active, but gets no icon.
    std::erase_if(sales, [](const Own<Sale>& sale) { return sale->info->getDuration() < 1; });
    // The check has to follow getActiveSales(): if a nested run has already built these icons, the
    // outer run stops here.
    if (shows(sales)) return;

    // Compared before instantiatedSales is cleared. If the sales are the same and one has merely
    // expired, the icons are rebuilt but the column keeps its place.
    const bool areOthers = !std::ranges::equal(instantiatedSales, sales, {}, &ShownSale::sale);
    saleTable->object()->destroyChildren();
    instantiatedSales.clear();
    // The expiry is noted because init() sets the icon's text by it once. A sale whose icon failed
    // keeps an empty reference, so the next update tries again.
    for (const auto& sale : sales) instantiatedSales.push_back({sale, instantiateSaleIcon(sale), sale->isExpired()});
    saleTable->reposition();
    if (areOthers) saleScrollView->reset();
    arrowsContainer->setActive(instantiatedSales.size() > 2);
}

bool SaleIconsListView::shows(const std::vector<Own<Sale>>& sales) const
{
    return std::ranges::equal(instantiatedSales, sales, [](const ShownSale& shown, const Own<Sale>& sale) {
        // An icon that was destroyed, failed to build or was made before its sale expired makes
        // the whole column count as outdated.
        return shown.sale == sale && shown.icon && shown.wasExpired == sale->isExpired();
    });
}

Ref<SceneObject> SaleIconsListView::instantiateSaleIcon(const Own<Sale>& sale) const
{
    const Ref<SceneObject> copy = getSaleButtonPrefab(*sale).instantiate(saleTable->object());
    const Ref<SaleIcon> icon = copy ? copy->component<SaleIcon>() : nullptr;
    // Two different failures end here: no copy at all, or a copy without a SaleIcon on its root.
    if (!icon) {
        logError(copy ? "saleIcon is null" : "saleButtonPrefab is null");
        return nullptr;
    }
    WidgetToolkitExtensions::addDragScrollViewColliders(saleScrollView, copy, true);
    icon->init(sale);
    return copy;
}

Template SaleIconsListView::getSaleButtonPrefab(const Sale& sale) const
{
    return gameRunner->worldIconStorage->saleButtons.getExtensionPrefabObject(sale.info->getSaleButtonPrefabId());
}

void SaleIconsListView::onSaleFinished(const Own<Sale>& sale)
{
    const auto shown = std::ranges::find(instantiatedSales, sale, &ShownSale::sale);
    // A sale without an icon, or one whose icon is already gone, changes nothing, so the column
    // isn't scrolled back for it.
    if (shown == instantiatedSales.end() || !shown->icon) return;
    // The entry stays in instantiatedSales. Should the same sale be active at the next update, its
    // missing icon makes shows() fail and the sale gets a new one.
    shown->icon->destroy();
    saleTable->reposition();
    saleScrollView->reset();
}

}
