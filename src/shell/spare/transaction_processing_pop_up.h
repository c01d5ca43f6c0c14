#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Thanks the player for a purchase whose goods are still on their way.
struct TransactionProcessingPopUp {
    static constexpr auto SCENE = "TransactionProcessingPopUp";
    static void layOut(Ref<SceneObject> root);

    static MessagePopUp::Reply create(
        Ref<GameScene> parent, CallbackVoid onClose = {}, PopUp::Fill<MessagePopUp> fill = {});
};

}
