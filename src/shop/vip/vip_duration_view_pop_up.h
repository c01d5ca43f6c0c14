#pragma once

#include "data/time/backend_time.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class BackwardTimer;

// Shows what VIP gives and how long it still lasts. It closes when VIP ends.
class VipDurationViewPopUp final : public PopUp {
public:
    static constexpr auto SCENE = "VipDurationViewPopUp";
    static void layOut(Ref<SceneObject> root);
    static void showPopUp(Ref<GameScene> parent, BackendTime vipTime, Fill<VipDurationViewPopUp> callback = {});

    Ref<BackwardTimer> timer; // Set by the layout. Its object holds the whole line of the countdown.

private:
    void initTimer(BackendTime vipTime);
};

}
