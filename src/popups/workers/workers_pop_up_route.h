#pragma once

#include "data/time/time_utils.h"
#include "economy/records/currencies.h"
#include "popups/workers/workers_pop_up.h"
#include "runtime/util/callback_success.h"
#include "services/analytics/in_game_event_info.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

class MergeGameRunner;

// Offers one more worker: for free during the workers' tutorial, cheaply on the day after it, and at the full price
// from then on. It ends once: with the result of the first purchase, with true for the free worker, and with false when
// the pop-up goes before that. The pop-up stays open after a purchase.
class WorkersPopUpRoute : public PopUpRoute<WorkersPopUp, bool> {
public:
    static constexpr int64_t TIME_FOR_LOWER_OFFER = TimeUtilsMS::hours(24);

    static Own<WorkersPopUpRoute> startRoute(PurchaseReferer referer, Ref<MergeGameRunner> gameRunner,
        Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd);

    WorkersPopUpRoute(PurchaseReferer referer, Ref<MergeGameRunner> gameRunner, Own<InGameEventInfo> eventInfo);

    using PopUpRoute::popUp;
    Completion<> onInit; // Set when the pop-up is filled, or when it is certain that it never will be.

private:
    struct PaidOffer {
        const char *pricePoint, *mainWorldId, *secondWorldId;
    };
    static constexpr PaidOffer limitedOffer{"p2", "extra_worker_7p2", "extra_worker_second_7p2"};
    static constexpr PaidOffer normalOffer{"p5", "extra_worker_7p5", "extra_worker_second_7p5"};

    void initButtons() override;
    void showFreeOffer();
    void showPaidOffer(const PaidOffer& shown);
    Task<> pressedBuyButton();
    Task<> collectRewardAndClose();

    const PurchaseReferer referer;
    const Ref<MergeGameRunner> gameRunner;
    const Own<InGameEventInfo> eventInfo;
    PaidOffer offer;
};

}
