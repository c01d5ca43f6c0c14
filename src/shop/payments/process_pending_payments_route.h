#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class GameScene;
struct MiniRouteParams;
struct PaymentResult;

// Shows the result windows of purchases that were finished in the background, one after the other.
class ProcessPendingPaymentsRoute final : public Object {
public:
    explicit ProcessPendingPaymentsRoute(Ref<GameScene> scene);

    // Both plan the route in the scene's queue, if there is something to show.
    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& params);
    static void inGameRoute(Ref<GameScene> scene);

    static bool hasTransactionsToProcess();
    Task<> startProcessPendingPaymentsRoute();

private:
    Task<> showResultWindow(PaymentResult result);

    Ref<GameScene> _scene;
};

}
