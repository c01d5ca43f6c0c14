#pragma once

#include "popups/complete_now/complete_now_params.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class BackwardTimer;
class CandyButton;
class CandyLabel;
class MergeItemSpriteViewer;
class StateLayout;

// Counts an item's timer down and offers the ways to end it early. It chooses its buttons anew every second, and closes
// when the time is up. What the buttons do is the business of its route.
class CompleteNowPopUp : public PopUp {
public:
    using Params = CompleteNowParams;

    static constexpr auto SCENE = "CompleteNowPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<CompleteNowPopUp> callback);

    // Set by the layout.
    Ref<BackwardTimer> timer;
    Ref<CandyButton> crystalsSpeedUpButton, adSpeedUp, freeSpeedUp, cancel;
    Ref<CandyLabel> itemName;
    Ref<MergeItemSpriteViewer> itemPicture;
    Ref<StateLayout> layout, timerLayout;

    SignalVoid onCrystalSpeedUp, onFreeSpeedUp, onAdSpeedUp, onCancellation;

    void init(const Params& params);
    CompleteNowStyles currentStyle() const { return style; }

private:
    void bindButtons();
    void onTimerUpdate();
    CompleteNowStyles getPopStyle(int64_t timeLeft) const;
    void setStyle(CompleteNowStyles newStyle);
    void captionAdButton(int64_t timeLeft);

    Params args;
    Own<MergeCellContent> content;
    CompleteNowStyles style = CompleteNowStyles::OnlyCrystalsButton;
};

}
