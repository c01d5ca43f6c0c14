#pragma once

#include "popups/contents/content_overview_route.h"

namespace quarrytide {

// Asks whether to open a chest. The player can look at the chances of its drops first.
class OpenChestRoute final : public ContentOverviewRoute {
public:
    static void startRoute(
        Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer, EndCallback onRouteEnd);
    // The task ends after onRouteEnd, which may be empty, has run.
    static Task<> startRouteAsync(
        Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer, EndCallback onRouteEnd = {});

    using ContentOverviewRoute::ContentOverviewRoute;

private:
    Task<bool> showChestPopUp();
    void initButtons() override;
    void showChestInfoPopUp() const;
    void initInnerPart() override;
    Task<> onProduced(Own<MergeCell> cell) override;
};

}
