#pragma once

#include "board/model/merge_item_types.h"
#include "shell/layouts/place.h"

namespace quarrytide {

class MessagePopUp;

// The design of a message in which a hero speaks to the player. The hero stands on the left; the layout fills the rest.
struct HeroMessage {
    enum class Tone { Friendly, Worried };

    HeroMessage(const Ref<SceneObject>& root, const LayoutText& title, HeroType hero, Tone tone = Tone::Friendly);

    void say(const LayoutText& text) const; // The text takes what is left of the room.

    Place room, buttons;
    Ref<MessagePopUp> popUp;
};

}
