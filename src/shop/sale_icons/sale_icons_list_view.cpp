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
    SaleManager::Instance().saleFinished.subscribe(context, [this](const Own<Sale>& sale) { onSaleFinished(*sale); });
}

void SaleIconsListView::setDepth(int depth)
{
    salesPanel->depth = depth;
}

// Asking for the sales may start one, which runs this function in between. That run's icons are kept.
void SaleIconsListView::updateSaleButtons()
{
    if (!gameRunner || !gameRunner->isOpen()) return;
    SaleManager& manager = SaleManager::Instance();
    manager.finishActiveSaleIfNeeded();
    saleTable->object()->destroyChildren();
    instantiatedSales.clear();

    for (const auto& sale : manager.getActiveSales(gameRunner->currentTableId())) {
        const bool hasIcon = std::ranges::count(instantiatedSales, sale, &ShownSale::sale) > 0;
        if (!hasIcon && sale->info->getDuration() >= 1) instantiatedSales.push_back({sale, instantiateSaleIcon(sale)});
    }
    arrange();
    arrowsContainer->setActive(instantiatedSales.size() > 2);
}

Ref<SceneObject> SaleIconsListView::instantiateSaleIcon(const Own<Sale>& sale) const
{
    const Ref<SceneObject> copy = getSaleButtonPrefab(*sale).instantiate(saleTable->object());
    const Ref<SaleIcon> icon = copy ? copy->component<SaleIcon>() : nullptr;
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

void SaleIconsListView::onSaleFinished(const Sale& sale)
{
    for (const ShownSale& shown : instantiatedSales)
        if (shown.icon && shown.sale->info->getSaleId() == sale.info->getSaleId()) shown.icon->destroy();
    arrange();
}

void SaleIconsListView::arrange() const
{
    saleTable->reposition();
    saleScrollView->reset();
}

}
