/*
 * Tells the player that an older state was loaded. It only informs, and touches no saved data.
 */
#include "shell/messages/went_back_pop_up.h"

#include "shell/messages/message_pop_up_layout.h"
#include "world/art/hud/message_art.h"

namespace quarrytide {

void WentBackPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Mayor,
        .tone = MessageTone::Worried,
        .picture = MessageArt::boat(),
        .title = _("Error"),
        .message = _("Your saved game was damaged, so the island is as it was a little earlier."),
        .continueButton = _("OK"),
    };
    design.layOut(root);
}

MessagePopUp::Reply WentBackPopUp::create(Ref<GameScene> parent)
{
    // Empty params keep every text of the design and set no callback, so the reply alone tells
    // when the player is done.
    return MessagePopUp::ask(parent, SCENE, {});
}

}
