/*
 * Puts a hero in a window on the left of a pop-up frame and divides the rest into a room and a row
 * for buttons. The tone picks the ribbon, the window's colours and the hero's mood.
 */
#include "shell/layouts/speaker_frame.h"

#include "shell/layouts/showcase.h"
#include "world/art/heroes/hero_portraits.h"

namespace quarrytide {

namespace {
unsigned ribbonColorOf(MessageTone tone)
{
    if (tone == MessageTone::Friendly) return Palette::blue;
    return tone == MessageTone::Grave ? Palette::red : Palette::orange;
}
}

SpeakerFrame::SpeakerFrame(const Ref<SceneObject>& root, const LayoutText& title, HeroType hero, MessageTone tone)
    : frame(root, {1240, 730}, title, ribbonColorOf(tone))
    , room(frame.inside)
    , buttons(room)
{
    const bool isFriendly = tone == MessageTone::Friendly;
    room.top(6);
    const Place window = (isFriendly ? Showcase::meadow : Showcase::evening).addTo(room.left(420, 32));
    window.middle(480, 480).picture(HeroPortraits::figure(hero, isFriendly ? Mood::Happy : Mood::Worried));
    // Cut after the window, so the buttons stand beside the hero and not below.
    buttons = room.bottom(118, 16);
}

Ref<Sprite> SpeakerFrame::show(const Own<Picture>& subject)
{
    // Shrinks the room, so call it before addText(), which fills what is left.
    return room.top(190).middle(180, 180).picture(subject);
}

Ref<CandyLabel> SpeakerFrame::addText(const LayoutText& text) const
{
    return room.inset(8, 0).label(text, {.size = 40});
}

}
