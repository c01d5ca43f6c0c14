#pragma once

#include "runtime/util/callback_success.h"
#include "shell/routes/mini_route.h"
#include "shop/sales/sale_flow.h"
#include "shop/sales/sale_show_saver.h"

namespace quarrytide {

class ISaleInfo;

// The route of an offer that a feature starts. After each start its pop-up opens by itself once in each world.
// VipOfferRoute shows how little a route has to add.
class BaseSalesRoute : public SaleFlow {
public:
    // True records a showing, and answers false when there has been one already. False forgets it.
    static bool tryChangeShowedState(SaleShowSaver& saleShowSaver, const ISaleInfo& info, bool state);
    // Starts the route for the sale with this id, if it runs in the parameters' world and has yet to show itself. A
    // sale that has started without a world gets the scene's.
    static void showOnce(
        Ref<GameScene> scene, const MiniRouteParams& args, const std::string& saleId, Own<BaseSalesRoute> route);

protected:
    virtual SaleShowSaver& showSaver() const = 0; // All routes of one offer share it.
    virtual Task<bool> showPopUp(CallbackSuccess onPurchaseEnd) = 0; // See SalePopUp::showPopUp().
    virtual void onPurchaseEnd(bool success);

    Task<> openPopUp() override;
    void saleBought() const { finishSale(true); }
};

}
