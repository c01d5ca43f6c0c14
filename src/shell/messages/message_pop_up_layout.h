#pragma once

#include "data/translations/lazy_translation.h"
#include "data/translations/translation_key.h"
#include "engine/scene/scenes.h"

#include <vector>

namespace quarrytide {

// One dialog's look. A button without a caption isn't there.
struct MessageDesign {
    const char* picture; // an emoji
    TranslationKey title;
    TranslationKey message;
    TranslationKey continueButton;
    TranslationKey yesButton;
    TranslationKey noButton;
    bool isGrave = false; // "yes" can't be taken back

    void layOut(const Ref<SceneObject>& root) const;
};

}
