#include "shell/messages/message_pop_up_layout.h"

#include "shell/layouts/pop_up_frame.h"
#include "shell/messages/message_pop_up.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

void MessageDesign::layOut(const Ref<SceneObject>& root) const
{
    const PopUpFrame frame(root, {900, 640}, title, isGrave ? Palette::red : Palette::blue);
    const auto popUp = root->addComponent<MessagePopUp>();
    Place inside = frame.inside;

    const Place buttons = inside.bottom(118, 20);
    if (!continueButton.empty()) popUp->continueButton = buttons.middle(380, 118).button(continueButton);
    if (!yesButton.empty())
        popUp->yesButton =
            buttons.column(1, 2).middle(340, 118).button(yesButton, {.color = isGrave ? Palette::red : Palette::green});
    if (!noButton.empty())
        popUp->noButton =
            buttons.column(0, 2).middle(340, 118).button(noButton, {.color = isGrave ? Palette::green : Palette::blue});

    inside.left(220, 24).middle(200, 200).emoji(picture);
    popUp->label = inside.label(message, {.size = 40});
}

}
