#pragma once

#include "engine/scene/component.h"
#include "runtime/subjects/subject_context.h"
#include "shop/market/i_purchase_row_piece.h"
#include "shop/market/row_piece_styling.h"

namespace quarrytide {

class CandyLabel;
class CenteredTimer;
class EnergyMarketRoute;
class EnergyPurchase;
class MergeItemSpriteViewer;
class StateLayout;
struct SpritesParameters;

// One offer's card in the energy market.
class EnergyPurchaseRowPiece : public Component, public IPurchaseRowPiece {
public:
    struct Params {
        std::string itemLabel; // Translated already.
        Own<EnergyPurchase> relatedPurchase;
        RowPieceStyles pieceStyle = RowPieceStyles::Coins;
        const SpritesParameters* sprite = nullptr; // It belongs to the world's icons.
        bool tutorial = false; // A tutorial's offer is free and has no limit.
    };

    static constexpr auto TEMPLATE = "EnergyPurchaseRowPiece";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<CandyLabel> itemName, itemAmount;
    Ref<CandyLabel> itemQuantityLeft; // Its object's parent holds the whole line.
    Ref<SceneObject> attention, timerContainer;
    Ref<CandyButton> banknotesButton, videoButton, titleButton, unavailableButton;
    Ref<MergeItemSpriteViewer> itemSprite;
    Ref<StateLayout> tabsLayout; // Its states are those of RowPieceStyles.
    Ref<CenteredTimer> centeredTimer;

    void assignParams(Params params, Ref<EnergyMarketRoute> route);
    void reAssignParams() override { assignParams(currentParams, currentRoute); }
    Ref<SceneObject> iconTransform() const override;
    void setupSprite() override;

private:
    Ref<CandyButton> getButton(RowPieceStyles style) const;
    void takeStyle(RowPieceStyles style);
    void showPrice(const EnergyPurchase& offer);
    void showSoldOut(const EnergyPurchase& offer);

    Params currentParams;
    Ref<EnergyMarketRoute> currentRoute;
    const Own<ManualSubjectContext> context = make<ManualSubjectContext>(); // It ends at each drawing.
};

}
