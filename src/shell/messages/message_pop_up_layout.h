#pragma once

#include "data/translations/lazy_translation.h"
#include "data/translations/translation_key.h"
#include "engine/draw/picture.h"
#include "engine/scene/scenes.h"
#include "shell/layouts/speaker_frame.h"

namespace quarrytide {

// One dialog's look. A button without a caption isn't there.
struct MessageDesign {
    HeroType speaker;
    MessageTone tone = MessageTone::Friendly;
    Own<Picture> picture; // What the message is about.
    TranslationKey title;
    TranslationKey message;
    TranslationKey continueButton;
    TranslationKey yesButton;
    TranslationKey noButton;

    void layOut(const Ref<SceneObject>& root) const;
};

}
