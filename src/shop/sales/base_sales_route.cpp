/*
 * Opens an offer's pop-up by itself unless its flag says that it has been shown, with one flag for
 * the second table and one for all others. showOnce() sets the flag before it starts the route,
 * and openPopUp() sets it too, so a pop-up opened another way also counts.
 */
#include "shop/sales/base_sales_route.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "shop/sales/sale_manager.h"
#include "world/composition/merge_world_scene_base.h"

#include <utility>

namespace quarrytide {

bool BaseSalesRoute::tryChangeShowedState(SaleShowSaver& saleShowSaver, const ISaleInfo& info, bool state)
{
    const bool isSecond = info.currentTableId == SECOND_TABLE_ID;
    bool& isShowed = isSecond ? saleShowSaver.isShowedSecond : saleShowSaver.isShowedMain;
    // The old value decides: true is answered with true the first time and false after that, while
    // false resets the flag and is answered with true.
    const bool wasShowed = std::exchange(isShowed, state);
    return !state || !wasShowed;
}

void BaseSalesRoute::showOnce(
    Ref<GameScene> scene, const MiniRouteParams& args, const std::string& saleId, Own<BaseSalesRoute> route)
{
    const auto world = as<MergeWorldSceneBase>(scene);
    if (!world) return;
    for (const auto& sale : SaleManager::Instance().getActiveSales(args.currentTableId)) {
        if (sale->info->getSaleId() != saleId || sale->isExpired()) continue;
        // The world must be set before tryChangeShowedState(), which picks its flag by
        // currentTableId.
        if (args.currentTableId.empty()) {
            sale->info->currentTableId = world->manager->currentTableId();
            world->updateSaleButtons(); // Only now has the sale a world for its icon.
        }
        if (tryChangeShowedState(route->showSaver(), *sale->info, true)) startRoute(scene, sale, route, {});
        return;
    }
}

Task<> BaseSalesRoute::openPopUp()
{
    tryChangeShowedState(showSaver(), *concreteSale->info, true);
    co_await showPopUp([self = ownOf(*this)](bool success) { self->onPurchaseEnd(success); });
}

void BaseSalesRoute::onPurchaseEnd(bool success)
{
    if (success) saleBought();
    if (lastCallback) lastCallback();
}

}
