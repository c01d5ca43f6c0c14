/*
 * Turns a MessageDesign into the parts of a message pop-up. A button is made only if its caption
 * isn't empty; MessagePopUp::start() skips the fields that were left unset.
 */
#include "shell/messages/message_pop_up_layout.h"

#include "shell/layouts/hero_message.h"
#include "shell/messages/message_pop_up.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

void MessageDesign::layOut(const Ref<SceneObject>& root) const
{
    HeroMessage design(root, title, speaker, tone);
    const bool isGrave = tone == MessageTone::Grave;
    const auto popUp = design.popUp;
    if (!continueButton.empty()) popUp->continueButton = design.buttons.middle(380, 118).button(continueButton);
    if (!yesButton.empty()) {
        // The colours steer the player away from a grave yes: it is red and the no is green, while
        // in other tones yes is green and no is blue.
        popUp->yesButton =
            design.buttons.column(1, 2).button(yesButton, {.color = isGrave ? Palette::red : Palette::green});
        popUp->yesButton->mustBeSeen = isGrave;
    }
    if (!noButton.empty())
        popUp->noButton =
            design.buttons.column(0, 2).button(noButton, {.color = isGrave ? Palette::green : Palette::blue});
    design.show(picture);
    design.say(message);
}

}
