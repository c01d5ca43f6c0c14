#pragma once

#include "board/model/item_ref.h"
#include "shell/scenes/pop_up.h"

#include <string>

namespace quarrytide {

class CandyButton;
class CandyLabel;
class MergeItemSpriteViewer;

// Offers the item of an extra object. The price, the discount and the purchase are the business of the route.
class ExtraObjectBonusPopUp final : public PopUp {
public:
    struct Params {
        std::string popUpTitle, infoText; // Both are translated already.
        ItemRef extraObjectItem;
    };

    static constexpr auto SCENE = "ExtraObjectBonusPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<ExtraObjectBonusPopUp> callback);

    // Set by the layout.
    Ref<CandyButton> crystalsButton;
    Ref<CandyLabel> infoField, discountAmount;
    Ref<MergeItemSpriteViewer> centerRvItemSpriteViewer;

    SignalVoid onCrystalClick;

    void init(const Params& params);
};

}
