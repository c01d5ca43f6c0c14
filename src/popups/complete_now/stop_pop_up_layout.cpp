/*
 * Describes the question that is asked before running work is stopped, with its texts, picture and
 * tone, and leaves the building of it to the shared message design.
 */
#include "popups/complete_now/stop_pop_up.h"
#include "shell/messages/message_pop_up_layout.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

void StopPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .speaker = HeroType::Builder,
        .tone = MessageTone::Grave,
        .picture = Icons::of(Icon::Timer),
        .title = _("Stop the work?"),
        .message = _("Your worker will be free again, but the time and the energy spent so far are lost."),
        .yesButton = _("Stop"),
        .noButton = _("Go on"),
    };
    design.layOut(root);
}

}
