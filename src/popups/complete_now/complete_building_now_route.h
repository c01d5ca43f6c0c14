#pragma once

#include "popups/complete_now/complete_now_route_base.h"

#include <functional>

namespace quarrytide {

// Lets the player finish, shorten or stop a construction. The caller refreshes the site when the route has ended.
class CompleteBuildingNowRoute final : public CompleteNowRouteBase {
public:
    static void startRoute(Ref<CellContentRenderer> renderer, Ref<BuildingExtension> buildingLogic,
        Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, std::function<void()> callback);

    using CompleteNowRouteBase::CompleteNowRouteBase;

private:
    Task<> speedUp() override;
    void freeSpeedUp() override;
    Task<> adSpeedUp() override;
    void cancellation() override;
};

}
