#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Asks before running work is stopped.
struct StopPopUp {
    static constexpr auto SCENE = "StopPopUp";
    static void layOut(Ref<SceneObject> root);

    // onClose hears of a closing without an answer.
    static MessagePopUp::Reply createPopUp(Ref<GameScene> parent, CallbackVoid onYes = {}, CallbackVoid onClose = {})
    {
        return MessagePopUp::ask(parent, SCENE, {.onClose = std::move(onClose), .onYes = std::move(onYes)});
    }
};

}
