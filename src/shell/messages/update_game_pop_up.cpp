/*
 * Tells the player to update, and opens with separate callbacks for the button and for closing. It
 * doesn't start the update itself; onUpdateClick has to.
 */
#include "shell/messages/update_game_pop_up.h"

#include "shell/messages/message_pop_up_layout.h"
#include "world/art/hud/message_art.h"

namespace quarrytide {

void UpdateGamePopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Mayor,
        .picture = MessageArt::boat(),
        .title = _("Update Game"),
        .message = _("A new version of the game has come in. Update it to play on."),
        .continueButton = _("Update"),
    };
    design.layOut(root);
}

MessagePopUp::Reply UpdateGamePopUp::create(
    Ref<GameScene> parent, CallbackVoid onClose, CallbackVoid onUpdateClick, PopUp::Fill<MessagePopUp> fill)
{
    // Closing runs only onClose, so a caller that must keep the player from going on has to handle
    // that too.
    return MessagePopUp::ask(
        parent, SCENE, {.onClose = std::move(onClose), .onButtonClick = std::move(onUpdateClick)}, std::move(fill));
}

}
