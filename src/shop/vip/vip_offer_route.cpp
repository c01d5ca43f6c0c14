/*
 * Brings up the VIP offer in two ways: a hero's reward move on the board asks SalesRoute for the
 * sale, while commonRoute() goes through showOnce(). The pop-up itself is opened by showPopUp().
 */
#include "shop/vip/vip_offer_route.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "shop/sales/sales_route.h"
#include "shop/vip/vip_offer_pop_up.h"
#include "shop/vip/vip_sale_info.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

void VipOfferRoute::registerOffer(Ref<MergeWorldSceneBase> scene, Ref<MergeGameRunner> gameRunner)
{
    MiniRouteParams params;
    // The id is read once, here. The listener keeps its own copy of the parameters and passes them
    // on with each matching move.
    params.currentTableId = gameRunner->currentTableId();
    gameRunner->mergeMechanics->lastMove.subscribe(
        scene->context, [params](const MergeMoveResult& move) { checkCondition(move, params); });
}

void VipOfferRoute::checkCondition(const MergeMoveResult& moveResult, const MiniRouteParams& miniRouteParams)
{
    if (moveResult.moveType == MoveType::HeroProduceRewards)
        SalesRoute::tryToStartConcreteSale(SaleType::VipAccount, miniRouteParams);
}

void VipOfferRoute::commonRoute(Ref<GameScene> scene, MiniRouteParams& args)
{
    // showPopUp() reads the scene, the sale and the runner from the route object, so each call
    // gets a new one.
    showOnce(scene, args, VipSaleInfo::SALE_ID, make<VipOfferRoute>());
}

Task<bool> VipOfferRoute::showPopUp(CallbackSuccess onPurchaseEnd)
{
    return SalePopUp::showPopUp<VipOfferPopUp>(scene, concreteSale, gameRunner, std::move(onPurchaseEnd));
}

}
