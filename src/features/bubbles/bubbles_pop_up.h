#pragma once

#include "board/model/item_ref.h"
#include "data/time/backend_time.h"
#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

#include <string>

namespace quarrytide {

class BackwardTimer;
class CandyButton;
class CandyLabel;
class ChildLayout;
class MergeItemSpriteViewer;
class ScrollView;
class StateLayout;
class UTweenManager;

enum class BubblesPopUpStyles { OnlyCrystalsButton = 0, CrystalsAndAd = 1 };

// Offers the item in a bubble, and shows its place in its chain. What the buttons do is the business of the route.
class BubblesPopUp final : public PopUp {
public:
    struct Params {
        BubblesPopUpStyles style = BubblesPopUpStyles::OnlyCrystalsButton;
        ItemRef bubbleItem;
        std::string popUpTitle, infoText; // Both are translated already.
    };

    static constexpr auto SCENE = "BubblesPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<BubblesPopUp> callback);

    // Set by the layout.
    Ref<CandyButton> crystalsButton, adButton;
    Ref<CandyLabel> infoField, discountLabel;
    Ref<StateLayout> layout, timerLayout;
    Ref<SceneObject> discountHolder, timerHolder;
    Ref<BackwardTimer> timer;
    Ref<MergeItemSpriteViewer> itemInBubble;
    Ref<ScrollView> scrollView;
    Ref<ChildLayout> grid;
    Template chainItem;
    Ref<UTweenManager> tween;

    SignalVoid onCrystalClick, onAdClick;

    void init(const Params& params);
    void countDownTo(BackendTime expiry); // Without this call the pop-up shows no countdown.

private:
    void setupGrid(const MergeItem& bubbleItem);
    void showDiscount();
};

}
