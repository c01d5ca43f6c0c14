#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Says that something is not ready yet.
struct InWorkPopUp {
    static constexpr auto SCENE = "InWorkPopUp";
    static void layOut(Ref<SceneObject> root);

    static MessagePopUp::Reply create(
        Ref<GameScene> parent, CallbackVoid onClose = {}, PopUp::Fill<MessagePopUp> fill = {});
};

}
