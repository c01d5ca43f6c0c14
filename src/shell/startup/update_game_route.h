#pragma once

#include "shell/scenes/game_scene.h"

namespace quarrytide {

class MessagePopUp;

// Sends the player of an old game to the store.
class UpdateGameMiniRoute : public Object {
public:
    // The callback comes once, after the way to the store or the closing of the pop-up.
    static void startUpdateRoute(std::function<void()> callback);

private:
    void end();
    std::function<void()> _callback;
};

struct UpdateGamePopUp {
    static void create(Ref<GameScene> parent, std::function<void()> onClose, std::function<void()> onUpdateClick,
        std::function<void(Ref<MessagePopUp>)> callback = {});
};

struct NoInternetPopUp {
    static void createWithRetry(Ref<GameScene> parent, std::function<void()> onRetry, std::function<void()> onClose,
        std::function<void(Ref<MessagePopUp>)> callback = {});
    // Only says so: the button closes it as well.
    static void createWithCancel(
        Ref<GameScene> parent, std::function<void()> onClose, std::function<void(Ref<MessagePopUp>)> callback = {});
};

}
