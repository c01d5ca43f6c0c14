#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Asks whether the game may send notifications.
struct NotificationPopUp {
    static constexpr auto SCENE = "NotificationPopUp";
    static void layOut(Ref<SceneObject> root);

    // Closing it counts as no.
    static MessagePopUp::Reply create(Ref<GameScene> parent, CallbackVoid onYes = {}, CallbackVoid onNo = {});
};

}
