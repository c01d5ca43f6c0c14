#pragma once

#include "shell/routes/mini_route.h"
#include "shop/sales/sale_flow.h"

#include <vector>

namespace quarrytide {

// The route of sales that don't end with their time. An expired one is offered once more, and stays until the player
// buys it or confirms giving it up. While one runs, it shows itself once at each level.
class LastChanceOfferRoute : public SaleFlow {
public:
    static void fillAvailableSalesList(std::vector<std::string> sales); // The ids that commonRoute() looks for.
    static bool isAvailableForThisRoute(const std::string& saleId);
    static void commonRoute(Ref<GameScene> scene, const MiniRouteParams& args, Own<LastChanceOfferRoute> route);

protected:
    virtual Task<bool> showPopUp() = 0; // The pop-up reports to onPurchaseEnd(). See SalePopUp::showPopUp().

    std::string routeId() const override { return "LastChanceOfferRoute"; }
    Task<> openPopUp() override;
    void onPurchaseEnd(bool result) const;

private:
    Task<bool> openSurePopUp(); // Answers whether the player wants to see the offer again.
    void onSaleFinished(bool hasBought) const;
};

}
