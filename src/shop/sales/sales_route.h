#pragma once

#include "shell/routes/mini_route.h"
#include "shop/sales/sale_type.h"

#include <vector>

namespace quarrytide {

class MergeWorldSceneBase;
struct Sale;

// The two ways in which sales come before the player by themselves.
struct SalesRoute {
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& args); // A world has opened.
    // A feature finds the moment right for its sale. Whether the sale is new or runs already, its route decides
    // whether the pop-up opens.
    static void tryToStartConcreteSale(SaleType type, MiniRouteParams args);

private:
    static void launchSaleRoute(
        Ref<MergeWorldSceneBase> mergeWorldSceneBase, MiniRouteParams& args, const std::vector<Own<Sale>>& sales);
};

}
