#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Says that the game is too old to play on.
struct UpdateGamePopUp {
    static constexpr auto SCENE = "UpdateGamePopUp";
    static void layOut(Ref<SceneObject> root);

    static MessagePopUp::Reply create(Ref<GameScene> parent, CallbackVoid onClose = {}, CallbackVoid onUpdateClick = {},
        PopUp::Fill<MessagePopUp> fill = {});
};

}
