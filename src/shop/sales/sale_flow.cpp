#include "shop/sales/sale_flow.h"

#include "backend/player/api.h"
#include "board/game/merge_game_runner.h"
#include "runtime/util/scope_exit.h"
#include "shop/sales/sale_manager.h"
#include "world/composition/merge_world_scene_base.h"

#include <utility>

namespace quarrytide {

void SaleFlow::startRoute(Ref<GameScene> gameScene, Own<Sale> sale, Own<SaleFlow> route, CallbackVoid callback)
{
    const auto world = as<MergeWorldSceneBase>(gameScene);
    route->scene = gameScene;
    route->lastCallback = std::move(callback);
    route->gameRunner = world ? world->manager : nullptr;
    route->concreteSale = sale;
    sale->info->currentTableId = route->gameRunner ? route->gameRunner->currentTableId() : "";
    route->plan();
}

// Several taps may come before the pop-up covers the icon.
void SaleFlow::plan()
{
    if (std::exchange(concreteSale->isPopUpPlanned, true)) return;
    scene->planInGameRoute(routeId(), scene->context, [self = ownOf(*this)] { return self->takeTurn(); });
}

Task<> SaleFlow::takeTurn()
{
    const ScopeExit done([sale = concreteSale] { sale->isPopUpPlanned = false; });
    if (!concreteSale->isFinished) co_await openPopUp();
}

// A purchase may end in the middle of a new log-in, when there is no record to write to.
void SaleFlow::finishSale(bool hasBought) const
{
    if (!Api::Instance().currentPlayer()) return;
    SaleManager::setSaleBought(hasBought, concreteSale->info->getSaleId());
    SaleManager::Instance().finishActiveSale(concreteSale);
}

}
