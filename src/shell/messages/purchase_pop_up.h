#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/answering_pop_up.h"
#include "shop/records/payment_confirmation_info.h"

namespace quarrytide {

class CandyLabel;
class CurrencyPrizesViewer;
class GGButton;
class Picture;
class Sprite;
class Widget;
class WorldIconStorage;

// The result window of a purchase. It shows what was bought, and lets that fly to the counters when the player goes on.
//
//     co_await PurchasePopUp::showResult(scene, {PurchasePopUp::Status::Success, info});
class PurchasePopUp final : public AnsweringPopUp<std::monostate> {
public:
    static constexpr auto SCENE = "PurchasePopUp";
    static void layOut(Ref<SceneObject> root);
    static constexpr auto LARGE_PRIZE = "LargePurchasePrize";
    static void layOutLargePrize(Ref<SceneObject> root);

    enum class Status { Success = 0, Fail = 1 };
    struct Params {
        Status status = Status::Success;
        PaymentConfirmationInfo info;
        Own<WorldIconStorage> worldIconStorage; // Opening sets it to that of the open world, if there is one.
    };

    // Ends when the player goes on or closes the window, and also when the window is lost with its scene.
    static Task<> showResult(Ref<GameScene> parent, Params params);
    static void createPopUp(Ref<GameScene> parent, Params params, Fill<PurchasePopUp> callback);

    SignalVoid signalContinueClick; // It is raised once, whichever way the player closes the window.

    // Set by the layout.
    Ref<GGButton> continueButton;
    Ref<Sprite> purchaseIcon; // It stands in for a bundle that has nothing to show.
    Ref<Widget> goods; // It holds the prizes, and fades them after a failure.
    Ref<SceneObject> shine; // The rays behind the prizes of a success.
    std::vector<Own<Picture>> purchaseStatusAllIcons; // In the order of Status.
    Ref<Sprite> purchaseStatusIcon;
    Ref<CandyLabel> purchaseStatusLabel;
    Template prefabLargePrize, prefabSmallPrize;
    Ref<CurrencyPrizesViewer> prizesViewer;

    void init(Params params);
    void onContinueButtonClick();
    void onClose();

private:
    void showPrizes();
    void arrangePrizes(size_t count);
    Task<> flyPrizesAndClose();

    Params currentParams;
    bool animationStarted = false;
};

}
