#pragma once

#include "engine/scene/component.h"
#include "shop/market/i_purchase_row_piece.h"
#include "shop/market/row_piece_styling.h"

#include <vector>

namespace quarrytide {

class CandyLabel;
class IMarketRouting;
class MarketOffer;
class MergeItemSpriteViewer;
class StateLayout;
class Template;
struct SpritesParameters;

// One offer of the market's catalogue, with the button of its currency.
class MarketRowPiece final : public Component, public IPurchaseRowPiece {
public:
    static constexpr auto TEMPLATE = "MarketRowPiece";
    static void layOut(Ref<SceneObject> root);

    struct Params {
        std::string itemLabel;
        Own<MarketOffer> relatedOffer;
        RowPieceStyles pieceStyle = RowPieceStyles::Unavailable;
        const SpritesParameters* sprite = nullptr; // It may be none.
        bool tutorial = false; // A tutorial gives the offer away, and shows no stock.
    };

    static std::vector<Ref<IPurchaseRowPiece>> instantiateOffers(const Template& piece,
        const std::vector<Params>& offersList, const Ref<SceneObject>& parent, const Ref<IMarketRouting>& route);

    // Set by the layout.
    Ref<CandyButton> banknotesButton, goldButton, videoButton, titleButton, unavailableButton, lockedButton;
    Ref<GGButton> infoButton;
    Ref<CandyLabel> itemQuantityLeft, lockedTitle, itemName;
    Ref<CandyLabel> itemAmount, itemAmountWithoutStock; // The second takes the room of the line with the stock.
    Ref<SceneObject> attention;
    Ref<MergeItemSpriteViewer> itemSprite;
    Ref<StateLayout> tabsLayout;

    void assignParams(Params params, Ref<IMarketRouting> route);
    Ref<CandyButton> getButton(RowPieceStyles style) const;

    Ref<SceneObject> iconTransform() const override;
    void setupSprite() override;
    void reAssignParams() override { assignParams(currentParams, currentRoute); }

private:
    void showStyle(RowPieceStyles style);
    void showAmounts(bool isUnlocked, int left) const;
    void showPrice() const;

    Params currentParams;
    Ref<IMarketRouting> currentRoute;
};

}
