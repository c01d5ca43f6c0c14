/*
 * Declares the row component that shows one bundle and acts as a purchase row for the market. Its
 * widgets are public for the layout to fill, while the bound offer and route stay private. After
 * the first binding the row can refresh itself from these two.
 */
#pragma once

#include "engine/scene/component.h"
#include "shop/market/i_purchase_row_piece.h"

#include <vector>

namespace quarrytide {

class CandyLabel;
class IMarketRouting;
class ShopBundleOffer;
class Sprite;
class Template;

// The market's row of one bundle. A bundle that the price list lacks is out of stock.
class ShopBundleOneRow final : public Component, public IPurchaseRowPiece {
public:
    static constexpr auto TEMPLATE = "ShopBundleOneRow";
    static void layOut(Ref<SceneObject> root);

    static std::vector<Ref<IPurchaseRowPiece>> instantiateOffers(const Template& piece,
        const std::vector<Own<ShopBundleOffer>>& offers, const Ref<SceneObject>& parent,
        const Ref<IMarketRouting>& route);

    // Set by the layout.
    Ref<CandyLabel> itemName, itemQuantityLeft;
    Ref<Sprite> bundleSprite;
    Ref<GGButton> infoButton;
    Ref<CandyButton> buyButton, unavailableButton;

    void assignParams(Own<ShopBundleOffer> offer, Ref<IMarketRouting> route);
    void openInfoPopUp();

    Ref<SceneObject> iconTransform() const override;
    void setupSprite() override;
    // Both arguments are passed by value, so assignParams can move its copy into the very field
    // that it came from.
    void reAssignParams() override { assignParams(currentOffer, currentRoute); }

private:
    // Empty until the first assignParams. The tap handlers read it at the moment of the tap, so
    // they follow the latest binding.
    Own<ShopBundleOffer> currentOffer;
    Ref<IMarketRouting> currentRoute;
};

}
