#pragma once

#include "shell/layouts/speaker_frame.h"

namespace quarrytide {

class MessagePopUp;

// The design of a MessagePopUp in which a hero speaks to the player.
struct HeroMessage : SpeakerFrame {
    HeroMessage(
        const Ref<SceneObject>& root, const LayoutText& title, HeroType hero, MessageTone tone = MessageTone::Friendly);

    void say(const LayoutText& text) const; // Adds the text that the pop-up's parameters may replace.

    Ref<MessagePopUp> popUp;
};

}
