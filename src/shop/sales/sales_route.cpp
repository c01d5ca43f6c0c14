/*
 * Hands sales over to their own routes: the active ones of a table when a merge world opens, or a
 * single one that a feature asks for by its kind. A sale without a route is passed over.
 */
#include "shop/sales/sales_route.h"

#include "shop/sales/sale_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void SalesRoute::miniRoute(Ref<GameScene> scene, MiniRouteParams& args)
{
    if (const auto world = as<MergeWorldSceneBase>(scene))
        launchSaleRoute(world, args, SaleManager::Instance().getActiveSales(args.currentTableId));
}

void SalesRoute::launchSaleRoute(
    Ref<MergeWorldSceneBase> mergeWorldSceneBase, MiniRouteParams& args, const std::vector<Own<Sale>>& sales)
{
    for (const auto& sale : sales)
        if (const MiniRoute route = sale->info->getCustomRoute()) route(mergeWorldSceneBase, args);
}

void SalesRoute::tryToStartConcreteSale(SaleType type, MiniRouteParams args)
{
    const Ref<GameScene> scene = GameScene::activeScene();
    // The scene is checked before the manager is asked, so that a call from a scene without sales
    // starts nothing.
    if (!as<ISaleScene>(scene)) return;
    const Own<Sale> sale = SaleManager::Instance().tryToStartSaleByType(type, args);
    if (!sale) return;
    if (const MiniRoute route = sale->info->getCustomRoute()) route(scene, args);
}

}
