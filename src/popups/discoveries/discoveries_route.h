#pragma once

#include "board/model/merge_item_types.h"
#include "economy/records/currencies.h"
#include "engine/core/task.h"
#include "popups/discoveries/i_discoveries_routing.h"

namespace quarrytide {

struct InGameEventInfo;

// Opens the book of discoveries and credits the rewards that the player collects in it. It ends once, when the book is
// closed or lost, with true when anything was collected.
class DiscoveriesRoute final : public IDiscoveriesRouting {
public:
    using EndCallback = std::function<void(bool)>;

    // The event and the callback may be empty.
    static Own<DiscoveriesRoute> startRoute(PurchaseReferer referer, DiscoveriesTabs tab,
        Ref<MergeGameRunner> gameRunner, Own<InGameEventInfo> eventInfo, EndCallback onRouteEnd);
    static Task<> startRouteAsync(PurchaseReferer referer, DiscoveriesTabs tab, Ref<MergeGameRunner> gameRunner,
        Own<InGameEventInfo> eventInfo, EndCallback onRouteEnd);

    DiscoveriesRoute(PurchaseReferer referer, Ref<MergeGameRunner> gameRunner, Own<InGameEventInfo> eventInfo);

    const Completion<> onPopUpOpened; // It isn't set for a route that takes over a book that is open already.

    Ref<DiscoveriesPopUp> discoveriesPopUp() const override { return popUp; }
    void setDiscoveriesPopUp(Ref<DiscoveriesPopUp> opened) override { popUp = opened; }
    void startNativeRoute(const TransactionBenefit& benefit, const DiscoveriesPieceParams& itemParam) override;
    TransactionBenefit getNewBenefit(int itemLevel) const override;
    Ref<MergeGameRunner> gameRunner() const override { return runner; }

private:
    Task<bool> showDiscoveriesPopUp(DiscoveriesTabs tab);
    void initButtons(Ref<DiscoveriesPopUp> opened);

    const PurchaseReferer referer;
    const Ref<MergeGameRunner> runner;
    const Own<InGameEventInfo> eventInfo;
    Ref<DiscoveriesPopUp> popUp;
    bool anyRewardCollected = false;
};

}
