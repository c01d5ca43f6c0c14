/*
 * Builds a hero's speaker frame, puts a MessagePopUp on the same root, and say() hands that pop-up
 * the label it creates.
 */
#include "shell/layouts/hero_message.h"

#include "shell/messages/message_pop_up.h"

namespace quarrytide {

HeroMessage::HeroMessage(const Ref<SceneObject>& root, const LayoutText& title, HeroType hero, MessageTone tone)
    : SpeakerFrame(root, title, hero, tone)
    , popUp(root->addComponent<MessagePopUp>())
{
}

void HeroMessage::say(const LayoutText& text) const
{
    popUp->label = addText(text);
}

}
