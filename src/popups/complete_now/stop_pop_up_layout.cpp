#include "popups/complete_now/stop_pop_up.h"
#include "shell/layouts/glyphs.h"
#include "shell/messages/message_pop_up_layout.h"

namespace quarrytide {

void StopPopUp::layOut(Ref<SceneObject> root)
{
    const MessageDesign design{
        .picture = Glyphs::workers,
        .title = _("Stop the work?"),
        .message = _("Your worker will be free again, but the time and the energy spent so far are lost."),
        .yesButton = _("Stop"),
        .noButton = _("Go on"),
        .isGrave = true,
    };
    design.layOut(root);
}

}
