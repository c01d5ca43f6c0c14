#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Asks before all progress is deleted.
struct ResetProgressConfirmationPopUp {
    static constexpr auto SCENE = "ResetProgressConfirmationPopUp";
    static void layOut(Ref<SceneObject> root);

    // Closing it counts as no.
    static MessagePopUp::Reply create(Ref<GameScene> parent, CallbackVoid onYes = {}, CallbackVoid onNo = {});
};

}
