#pragma once

#include "economy/records/transaction_benefit.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;
class CurrencyPrizesViewer;
class Sprite;
class StateLayout;
class WorldIconStorage;

// Offers one more worker, with a single button. Its route fills in the offer.
class WorkersPopUp : public PopUp {
public:
    enum class OfferStyle { Free, Paid };

    static constexpr auto SCENE = "WorkersPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Fill<WorkersPopUp> callback);

    // Set by the layout.
    Ref<CandyButton> buyWorkerOffer; // Its own text is the price.
    Ref<CandyLabel> infoLabel, buttonLabel;
    Ref<CurrencyPrizesViewer> prizeViewer;
    Ref<Sprite> costSprite, workerSprite;
    Ref<StateLayout> offerStyles; // A free offer shows neither the price nor costSprite.

    Task<> workerFly(const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage);
};

}
