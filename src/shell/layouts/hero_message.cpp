#include "shell/layouts/hero_message.h"

#include "shell/layouts/pop_up_frame.h"
#include "shell/messages/message_pop_up.h"
#include "world/art/heroes/hero_portraits.h"

namespace quarrytide {

HeroMessage::HeroMessage(const Ref<SceneObject>& root, const LayoutText& title, HeroType hero, Tone tone)
    : room(PopUpFrame(root, {1100, 660}, title, tone == Tone::Friendly ? Palette::blue : Palette::orange).inside)
    , buttons(room)
    , popUp(root->addComponent<MessagePopUp>())
{
    room.left(16);
    const Place figure = room.left(344, 24);
    figure.middle(440, 440).picture(StockArt::glow(0xffdf8a));
    figure.middle(470, 470).picture(HeroPortraits::figure(hero, tone == Tone::Friendly ? Mood::Happy : Mood::Worried));
    buttons = room.bottom(118, 20);
}

void HeroMessage::say(const LayoutText& text) const
{
    popUp->label = room.label(text, {.size = 40});
}

}
