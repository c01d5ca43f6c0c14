#pragma once

#include "board/model/merge_item_quantity.h"
#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

#include <string>
#include <vector>

namespace quarrytide {

class CandyLabel;
class CurrencyPrizesViewer;
class Grid;
class WorldIconStorage;
struct TransactionBenefit;

// Shows the rewards of a video balloon, each with a button of its own. What a press does is the business of the route.
class FlyRvBonusPopUp final : public PopUp {
public:
    struct Params {
        std::string popUpTitle, infoText; // Both are translated already.
        std::vector<MergeItemQuantity> flyRvBonusItems;
    };

    static constexpr auto SCENE = "FlyRvBonusPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<FlyRvBonusPopUp> callback);

    // Set by the layout.
    Ref<CandyLabel> infoField;
    Template flyRvBonusPiece;
    Ref<Grid> flyRvBonusContainer;
    Ref<CurrencyPrizesViewer> prizesViewer; // It is never seen. The reward's flight starts there.

    SignalVoid onAdFlyRvBonusClick;
    MergeItemQuantity selectedItem; // The reward whose button was pressed last.

    void init(const Params& params);
    Task<> showFlyAnimation(const TransactionBenefit& reward, const WorldIconStorage& worldIconStorage);

private:
    void addPiece(const MergeItemQuantity& reward);
    Task<> launchFlyAnimation();
};

}
