#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class BundlePopUpPiece;
class CandyLabel;
class MergeGameRunner;
class ScrollView;
class ShopBundleOffer;
class Table;
struct ShownPrize;

// Lists what a bundle of the market holds.
class ShopBundlePopUp final : public PopUp {
public:
    static constexpr auto SCENE = "ShopBundleDetails";
    static void layOut(Ref<SceneObject> root);

    static void createPopUp(Ref<GameScene> parent, Own<ShopBundleOffer> offer); // It stays empty outside a world.

    // Set by the layout.
    Ref<CandyLabel> bundleLabel, crystalsProfit;
    Ref<Panel> scrollPanel;
    Ref<ScrollView> scrollView;
    Ref<Table> table;
    Template popUpPiece;

private:
    void setBenefits(const ShopBundleOffer& offer);
    Ref<BundlePopUpPiece> addPiece(const ShownPrize& prize) const;

    Ref<MergeGameRunner> gameRunner;
};

}
