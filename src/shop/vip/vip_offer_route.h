/*
 * Ties VIP's offer to the common sales route: the static methods are the ways in from the board
 * and from VipSaleInfo, and the private overrides supply the id, the saver and the pop-up.
 */
#pragma once

#include "engine/core/per_run.h"
#include "shop/sales/base_sales_route.h"

namespace quarrytide {

class MergeWorldSceneBase;
struct MergeMoveResult;

// Offers VIP when a hero has just handed out the rewards of an order.
class VipOfferRoute final : public BaseSalesRoute {
public:
    // Static because each start makes a new route object. VipSaleInfo::resetSale() empties it.
    static inline PerRun<SaleShowSaver> saleShowSaver;

    static void registerOffer(Ref<MergeWorldSceneBase> scene, Ref<MergeGameRunner> gameRunner);
    static void commonRoute(Ref<GameScene> scene, MiniRouteParams& args);

private:
    static void checkCondition(const MergeMoveResult& moveResult, const MiniRouteParams& miniRouteParams);

    std::string routeId() const override { return "VipOfferRoute"; }
    SaleShowSaver& showSaver() const override { return *saleShowSaver; }
    Task<bool> showPopUp(CallbackSuccess onPurchaseEnd) override;
};

}
