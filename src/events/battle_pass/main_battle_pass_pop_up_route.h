#pragma once

#include "engine/core/per_run.h"
#include "engine/core/task.h"
#include "events/battle_pass/battle_pass_types.h"

namespace quarrytide {

class IBattlePassEvent;
class MainBattlePassPopUp;
class MergeGameRunner;
class ObjectDeliveryController;

// Opens the main pop-up of a pass and sells the royal track in it. Items that the player collects there wait until it
// has closed, and then arrive in one parcel.
class MainBattlePassPopUpRoute : public Object {
public:
    static constexpr int ROYAL_TICKET_CRYSTALS = 300;

    static inline PerRun<bool> routeActive; // True from the start of a route until its pop-up has gone.

    // The result is true once the pop-up has closed over a board that is still open.
    static Task<bool> startRoute(Own<IBattlePassEvent> battlePassEvent, Ref<MergeGameRunner> gameRunner,
        MergeBattlePassRoutePlacement placement);

    explicit MainBattlePassPopUpRoute(Own<IBattlePassEvent> battlePassEvent);

private:
    Task<bool> run(Ref<MergeGameRunner> gameRunner, MergeBattlePassRoutePlacement placement);
    void setupButtons();
    Task<> onPurchaseClicked();

    const Own<IBattlePassEvent> bpEvent;
    const Own<ObjectDeliveryController> deliveryController;
    Ref<MainBattlePassPopUp> popUp;
};

}
