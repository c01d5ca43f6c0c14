#pragma once

#include "popups/rv_operation/rv_operation_pop_up.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

enum class OrderRefreshResult { RefreshCrystals = 0, RefreshRv = 1, RefreshFailed = 2 };

// Has the player pay for a new recipe of a hero's order, with crystals or with a video. It answers exactly once, on
// every way out, and before the pop-up hides. The caller then draws the recipe.
class RvOperationRefreshOrderRoute : public PopUpRoute<RvOperationPopUp, OrderRefreshResult> {
public:
    using Params = RvOperationPopUp::Params;

    // The event may be none.
    static Task<OrderRefreshResult> ask(
        Params args, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo, int refreshPrice);
    static void startRoute(Params args, Ref<GameScene> scene, Own<InGameEventInfo> eventInfo,
        std::function<void(OrderRefreshResult)> callback, int refreshPrice);

    RvOperationRefreshOrderRoute(Own<InGameEventInfo> eventInfo, int refreshPrice);

private:
    void initButtons() override;
    Task<> crystalsClicked();
    Task<> adClicked();

    const Own<InGameEventInfo> eventInfo;
    const int refreshPriceCrystals;
};

}
