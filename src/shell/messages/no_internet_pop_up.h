#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Says that the backend doesn't answer.
struct NoInternetPopUp {
    static constexpr auto SCENE = "NoInternetPopUp";
    static void layOut(Ref<SceneObject> root);

    // Its button says "Retry".
    static MessagePopUp::Reply createWithRetry(Ref<GameScene> parent, CallbackVoid onRetry = {},
        CallbackVoid onClose = {}, PopUp::Fill<MessagePopUp> fill = {});
    // Its button only closes it.
    static MessagePopUp::Reply createWithCancel(
        Ref<GameScene> parent, CallbackVoid onClose = {}, PopUp::Fill<MessagePopUp> fill = {});
};

}
