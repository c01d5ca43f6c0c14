#pragma once

#include "engine/core/task.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"
#include "popups/discoveries/discoveries_piece_params.h"

namespace quarrytide {

class CandyLabel;
class CurrencyPrizesViewer;
class GGButton;
class IDiscoveriesRouting;
class MergeItemSpriteViewer;
class Sprite;
class StateLayout;
class Template;
class UTweenable;
class UTweenAction;
class UTweenManager;
struct TransactionBenefit;

// The card of one item type in the book. An unknown item is a shadow. A new one hides in a gift that jumps, and a tap
// pays its reward and shows it.
class DiscoveriesPiece : public Component {
public:
    using Params = DiscoveriesPieceParams;

    static constexpr auto TEMPLATE = "DiscoveriesPiece";
    static void layOut(Ref<SceneObject> root);

    // Each card's object is named after its item's key.
    static std::vector<Ref<DiscoveriesPiece>> instantiateDiscoveries(const Template& discoveriesPiece,
        const std::vector<Params>& list, Ref<SceneObject> parent, const Own<IDiscoveriesRouting>& routing);

    // Set by the layout.
    Ref<MergeItemSpriteViewer> itemSprite;
    Ref<CandyLabel> nameLabel;
    Ref<Sprite> itemIcon; // The currency beside a name that is an amount.
    Ref<StateLayout> tabsLayout, pieceIconLayout, lastPieceIconLayout; // By the three states of Params.
    Ref<UTweenable> node; // It jumps.
    Ref<UTweenManager> tween;
    Ref<GGButton> infoButton, rewardButton;
    Ref<CurrencyPrizesViewer> prizesViewer;

    const Params& currentParams() const { return params; }
    void changeState(DiscoveriesItemState state);

private:
    void assignParams(const Params& newParams, const Own<IDiscoveriesRouting>& routing);
    void showName();
    void showState();
    void setupSprite();
    void playJumpAnimation();
    static Own<UTweenAction> jumpAnimation(float upTime, float downTime, Vector2 upTarget);
    void infoButtonClick();
    void showFactoryItemPopup() const;
    void showDefaultPopup() const;
    Task<> getDiscoveriesPieceReward(); // Claims it.
    Task<> launchCoinsFlyAnimation(const TransactionBenefit& benefit);

    Params params;
    Own<IDiscoveriesRouting> connectedRoute;
};

}
