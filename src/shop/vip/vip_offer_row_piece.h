#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"
#include "shop/market/i_purchase_row_piece.h"

namespace quarrytide {

class CrystalsRoute;
class Template;
class VipBuyButton;

// VIP's card in the crystals shop. The shop closes after an attempt to buy it, whatever the result.
class VipOfferRowPiece final : public Component, public IPurchaseRowPiece {
public:
    static constexpr auto TEMPLATE = "VipOfferRowPiece";
    static void layOut(Ref<SceneObject> root);

    static Ref<VipOfferRowPiece> InstantiateVipOffer(
        const Template& prefab, Ref<SceneObject> parent, Ref<CrystalsRoute> route);

    Ref<VipBuyButton> buyButton7Days, buyButton1Month; // Set by the layout.

    void reAssignParams() override { assignParams(connectedRoute); }
    Ref<SceneObject> iconTransform() const override { return object(); }
    void setupSprite() override { }

private:
    void assignParams(Ref<CrystalsRoute> route);
    void initButton(VipBuyButton& button, const std::string& subscriptionId);
    void buy(const std::string& subscriptionId);

    Ref<CrystalsRoute> connectedRoute;
    bool isBuying = false;
};

}
