#pragma once

#include "data/translations/lazy_translation.h"
#include "engine/scene/scenes.h"

#include <vector>

namespace quarrytide {

// One dialog's look. Texts are translation keys; a button without a caption isn't there.
struct MessageDesign {
    const char* picture; // an emoji
    const char* title;
    const char* message;
    const char* continueButton = nullptr;
    const char* yesButton = nullptr;
    const char* noButton = nullptr;
    bool isGrave = false; // "yes" can't be taken back

    void layOut(const Ref<SceneObject>& root) const;
};

}
