#pragma once

#include "shell/scenes/game_scene.h"

namespace quarrytide {

// Deletes the player's progress on the backend and begins the game anew.
class ResetProgressRoute : public Object {
public:
    // Asks first, unless it is forced. The callback is called when nothing was reset; otherwise the scene is replaced.
    static void startResetProgressRoute(Ref<GameScene> scene, std::function<void()> callback, bool force);

private:
    void ask();
    Task<> reset();
    void end();

    Ref<GameScene> _scene;
    std::function<void()> _callback;
};

struct ResetProgressConfirmationPopUp {
    static void create(Ref<GameScene> parent, std::function<void()> onYes, std::function<void()> onNo);
};

}
