#pragma once

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

// Asks once more before the player gives up an offer.
struct SureOfferPopUp {
    static constexpr auto SCENE = "SureOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    // Yes gives the offer up, and closing the pop-up counts as no. The texts are shown as they stand; without a message
    // the design's own shows. A flow passes no callbacks and awaits the reply.
    static MessagePopUp::Reply create(Ref<GameScene> scene, CallbackVoid onYes, CallbackVoid onNo, std::string title,
        std::optional<std::string> message = {});
};

}
