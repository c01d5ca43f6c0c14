#pragma once

#include "board/view/fly_destinations_type.h"
#include "economy/rewards/currency_prize_logic.h"
#include "engine/core/task.h"
#include "engine/scene/component.h"
#include "world/feedback/fly_params.h"

#include <optional>

namespace quarrytide {

class CandyLabel;
class MergeItemSpriteViewer;
class Sprite;
class WorldIconStorage;

// One prize in a pop-up: a currency with its amount or duration, or an item with its count. It can fly to the HUD.
class CurrencyPrizeViewer : public Component {
public:
    using Destination = Ref<IConsumablePrizeDestination>;

    static constexpr auto TEMPLATE = "CurrencyPrize"; // 170 x 210, with its origin in the middle of the picture.
    static void layOut(Ref<SceneObject> root);

    // Set by the layout; each may be missing.
    Ref<CandyLabel> label;
    Ref<Sprite> icon;
    Ref<MergeItemSpriteViewer> itemViewer;

    PaymentCurrency currency = PaymentCurrency::Coins;
    CurrencyAmountType amountType = CurrencyAmountType::Amount;
    int64_t amount = 0;
    std::vector<CurrencyPrizeInfo> prizeInfos; // The item prizes that fly from this icon.

    void init(PaymentCurrency newCurrency, int64_t newAmount, const WorldIconStorage& worldIconStorage);
    void init(const CurrencyPrizeInfo& newPrizeInfo, const WorldIconStorage& worldIconStorage);
    void initForItemBenefit(const CurrencyPrizeInfo& prizeInfo); // Does nothing unless a world's game is running.

    // Without a destination, the prize flies to that of its currency. The counter is lifted above the open pop-up for
    // the flight. After a reverse flight it stays there until the pop-up hides.
    Task<> showFlyAnimation(PrizeAnimationStyle style, DestinationPositions positions, Destination destination = {});
    Task<> showReverseFlyAnimation(
        PrizeAnimationStyle style, DestinationPositions positions, Destination destination = {});
    Task<> showItemFlyAnimation(
        PrizeAnimationStyle style, DestinationPositions positions, Destination destination = {});

    std::optional<SceneAnimationViewerParams> getFlyParams(Destination destination, PrizeAnimationStyle style) const;
    int getFlyAmount() const; // A duration counts in whole five minutes.
    void requestPanel() const;
    void restoreConnectedWidget() const;

private:
    void setPrize(PaymentCurrency newCurrency, int64_t newAmount);
    std::string amountText(const std::string& countPrefix) const;

    Ref<IScenePrizeDestinations> scenePrize; // The active scene, when it offers destinations.
};

}
