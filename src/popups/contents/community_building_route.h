#pragma once

#include "popups/contents/content_overview_route.h"

namespace quarrytide {

// Asks whether to collect the bonus of a community building: its items, and for some buildings unlimited energy.
class CommunityBuildingRoute final : public ContentOverviewRoute {
public:
    static void startRoute(
        Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer, EndCallback onRouteEnd);
    // The task ends after onRouteEnd, which may be empty, has run.
    static Task<> startRouteAsync(
        Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer, EndCallback onRouteEnd = {});

    using ContentOverviewRoute::ContentOverviewRoute;

private:
    Task<bool> showCommunityBuildingPopUp();
    void initInnerPart() override;
    Task<> onProduced(Own<MergeCell> cell) override;
    Task<> tryAddEnergy();
};

}
