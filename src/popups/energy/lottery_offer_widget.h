#pragma once

#include "data/time/backend_time.h"
#include "engine/scene/component.h"
#include "runtime/subjects/subject_context.h"
#include "runtime/util/callback_success.h"
#include "shop/market/i_purchase_row_piece.h"

namespace quarrytide {

class CandyLabel;
class CenteredTimer;
class MergeGameRunner;
class PopUp;
class Sprite;
class StateLayout;

// The lottery's ticket in the energy market. It tells when a prize can be claimed, and leads to the lottery.
class LotteryOfferWidget : public Component, public IPurchaseRowPiece {
public:
    enum class LotteryWidgetLayout { Ready = 0, ReadyNoTimer = 1, Reloading = 2 };

    static constexpr auto ITEM_ID = "energyLottery";
    static constexpr auto TEMPLATE = "LotteryOfferWidget";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<CandyLabel> rewardsAmountLabel, widgetNameLabel;
    Ref<CandyButton> claimButton;
    Ref<CenteredTimer> centeredTimer; // Until the next window opens.
    Ref<CenteredTimer> timeLeftForCollection; // Until the open window closes.
    Ref<StateLayout> widgetLayout;
    Ref<Sprite> sprite;
    Ref<ISubjectContext> context;

    // The callback hears how the lottery has ended. The shop's pop-up is gone by then.
    void init(Ref<PopUp> popUp, Ref<MergeGameRunner> curGameRunner, CallbackSuccess callback);

    Ref<SceneObject> iconTransform() const override;
    void setupSprite() override { }
    void reAssignParams() override { } // The ticket follows the lottery by itself.

private:
    void refreshWidget();
    void showCountdown(LotteryWidgetLayout layout, CenteredTimer& timer, BackendTime end);
    void openLotteryPopUp();

    Ref<PopUp> currentPopUp;
    Ref<MergeGameRunner> gameRunner;
    CallbackSuccess result;
    const Own<ManualSubjectContext> lotteryContext = make<ManualSubjectContext>(); // It ends at each refresh.
};

}
