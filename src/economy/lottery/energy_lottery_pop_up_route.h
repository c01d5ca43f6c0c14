#pragma once

#include "engine/core/task.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

class GameScene;
class MergeGameRunner;

// Lets the player pick a prize. It answers once, on every way out: true when a prize was taken.
class EnergyLotteryPopUpRoute : public Object {
public:
    static void startRoute(Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene, CallbackSuccess resultCallback);

    EnergyLotteryPopUpRoute(Ref<GameScene> scene, CallbackSuccess resultCallback);

private:
    Task<> showLotteryPopUp(Ref<MergeGameRunner> gameRunner);
    void report(bool result);

    Ref<GameScene> scene;
    CallbackSuccess resultCallback;
};

}
