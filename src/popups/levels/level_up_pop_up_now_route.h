#pragma once

#include "popups/levels/level_up_pop_up.h"

namespace quarrytide {

// Shows a new level before any other flow of the scene, and sees to it that its reward is handed out exactly once. That
// happens when the reward has flown, or else as soon as it could be lost: when the pop-up or the scene goes, before a
// new log-in, and at a pause, after which the game may never run again.
class LevelUpPopUpNowRoute : public Object {
public:
    static void startRoute(LevelUpPopUp::Params args);

    explicit LevelUpPopUpNowRoute(LevelUpPopUp::Params args);

private:
    static Task<> openOldestPopUp();
    void plan(Ref<GameScene> scene);
    Task<> openPopUp();
    void handOutReward();

    LevelUpPopUp::Params args; // Its completeAction is empty once it has run.
    Ref<LevelUpPopUp> popUp;
};

}
