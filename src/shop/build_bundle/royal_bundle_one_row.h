#pragma once

#include "engine/scene/component.h"
#include "shop/market/i_purchase_row_piece.h"

namespace quarrytide {

class CandyLabel;
class IMarketRouting;
class StateLayout;
class Template;

enum class RoyalBundleOneRowStyle { Locked = 0, Unlocked = 1 };

// The royal bundle's card in the market. It sells nothing itself: its button opens the bundle's pop-up.
class RoyalBundleOneRow : public Component, public IPurchaseRowPiece {
public:
    static constexpr auto TEMPLATE = "RoyalBundleOneRow";
    static void layOut(Ref<SceneObject> root);

    static Ref<IPurchaseRowPiece> instantiateRoyalBundle(
        const Template& rowTemplate, Ref<SceneObject> parent, Ref<IMarketRouting> route);

    // Set by the layout.
    Ref<SceneObject> discountContainer;
    Ref<CandyLabel> discountAmount;
    Ref<CandyButton> openButton;
    Ref<StateLayout> stateLayout;

    void assignParams(Ref<IMarketRouting> route);
    void reAssignParams() override { assignParams(currentRoute); }
    Ref<SceneObject> iconTransform() const override { return object(); }
    void setupSprite() override { }

private:
    void openBuildBundle();

    Ref<IMarketRouting> currentRoute;
};

}
