#pragma once

#include "economy/records/currencies.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "shell/tools/inspector_storage.h"
#include "shop/market/i_purchase_row_piece.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

class CenteredTimer;
class IMarketRouting;
class ISubjectContext;
class PrizeSpot;
class SingularDailyDeal;
class Sprite;
class StateLayout;
class Table;

enum class DailyDealStyle { Default = 0, LastChance = 1, OutOfStock = 2 };

// The market's row of the daily deal, with a countdown to midnight. Then a bought row shows the next deal by itself,
// while an unbought one keeps offering the old deal as a last chance.
class DailyDealOneRow final : public Component, public IPurchaseRowPiece {
public:
    static constexpr auto TEMPLATE = "DailyDealOneRow";
    static constexpr float PER_ITEM_SHRINK = 15; // The prizes get this much smaller for each one that there is.
    static void layOut(Ref<SceneObject> root);

    // Without a deal, or with one that the price list lacks, the row is out of stock.
    static Ref<IPurchaseRowPiece> instantiateDailyDeal(const Template& piece, Own<SingularDailyDeal> deal,
        const Ref<SceneObject>& parent, const Ref<IMarketRouting>& route);

    // Set by the layout.
    Ref<CenteredTimer> centeredTimer;
    Ref<Table> table;
    Ref<Sprite> hero;
    Ref<CandyButton> buyButton;
    Template prizeSpot;
    Ref<StateLayout> dealStyle;
    InspectorStorage<PaymentCurrency, SpritesParameters> spritesStorage;
    std::vector<Own<Picture>> heroesSprites;
    Ref<ISubjectContext> context; // What one binding of the row has subscribed to.

    void assignParams(Own<SingularDailyDeal> offer, Ref<IMarketRouting> route);
    void updateOffer();

    Ref<SceneObject> iconTransform() const override;
    void setupSprite() override;
    void reAssignParams() override { assignParams(currentOffer, currentRoute); }

private:
    bool isOnSale() const;
    void onMidnight();
    std::vector<Ref<PrizeSpot>> addPrizeSpots() const;

    Own<SingularDailyDeal> currentOffer;
    Ref<IMarketRouting> currentRoute;
};

}
