#pragma once

#include "popups/complete_now/complete_now_route_base.h"

#include <functional>
#include <string>

namespace quarrytide {

// Lets the player finish or stop the timer of a producer: a source, a mine, a field, a factory or a community building.
class CompleteNowRoute final : public CompleteNowRouteBase {
public:
    // Plans the route in the open scene, unless one with this id waits or runs. Afterwards the item's pointer is
    // updated.
    static void plan(const std::string& id, Ref<MergeGameRunner> gameRunner, const Own<MergeCellContent>& content,
        CompleteNowStyles style = CompleteNowStyles::OnlyCrystalsButton);

    static void startRoute(
        CompleteNowParams args, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, std::function<void()> callback);
    // The task ends when the pop-up closes, after the callback, which may be empty.
    static Task<> startRouteAsync(CompleteNowParams args, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene,
        std::function<void()> callback = {});

    using CompleteNowRouteBase::CompleteNowRouteBase;

private:
    Task<> speedUp() override;
    void freeSpeedUp() override { finishTimer(); }
    void cancellation() override;
    void finishTimer();
};

}
