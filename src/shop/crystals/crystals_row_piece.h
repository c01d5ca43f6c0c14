/*
 * Declares the row component for a crystal pack, along with the params that describe what it
 * sells. The row keeps its own copy of the params and the route, so it can be bound again without
 * its creator.
 */
#pragma once

#include "engine/scene/component.h"
#include "shop/market/i_purchase_row_piece.h"

#include <vector>

namespace quarrytide {

class CandyLabel;
class CrystalsRoute;
class MergeItemSpriteViewer;
class Template;
struct InAppProduct;
struct SpritesParameters;

// One pack of the crystals shop. It always costs real money, and never runs out.
class CrystalsRowPiece final : public Component, public IPurchaseRowPiece {
public:
    static constexpr auto TEMPLATE = "CrystalsRowPiece";
    static void layOut(Ref<SceneObject> root);

    struct Params {
        std::string itemLabel;
        Own<InAppProduct> realMoneyProduct; // The price list must know it.
        // Not owned by the row. What it points to must stay alive for as long as setupSprite may
        // be called.
        const SpritesParameters* sprite = nullptr;
    };

    static std::vector<Ref<IPurchaseRowPiece>> instantiateOffers(const Template& piece,
        const std::vector<Params>& offersList, const Ref<SceneObject>& parent, const Ref<CrystalsRoute>& route);

    // Set by the layout.
    Ref<CandyLabel> itemName, itemAmount;
    Ref<CandyButton> titleButton;
    Ref<MergeItemSpriteViewer> itemSprite;

    void assignParams(Params offerParams, Ref<CrystalsRoute> connectedRoute);

    Ref<SceneObject> iconTransform() const override;
    void setupSprite() override;
    // The params are copied for the call, so moving them into currentParams does not disturb their
    // source.
    void reAssignParams() override { assignParams(currentParams, currentRoute); }

private:
    void initPrice(const std::string& productId) const;

    Params currentParams;
    Ref<CrystalsRoute> currentRoute;
};

}
