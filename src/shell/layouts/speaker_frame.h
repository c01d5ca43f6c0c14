#pragma once

#include "board/model/merge_item_types.h"
#include "shell/layouts/pop_up_frame.h"

namespace quarrytide {

enum class MessageTone {
    Friendly,
    Worried,
    Grave // A "yes" can't be taken back.
};

// The frame of a pop-up in which a hero speaks to the player. The hero stands on the left; the layout fills the rest.
struct SpeakerFrame {
    SpeakerFrame(
        const Ref<SceneObject>& root, const LayoutText& title, HeroType hero, MessageTone tone = MessageTone::Friendly);

    Ref<Sprite> show(const Own<Picture>& subject); // The picture takes the top of the room.
    Ref<CandyLabel> addText(const LayoutText& text) const; // The text takes what is left of the room.

    PopUpFrame frame;
    Place room, buttons;
};

}
