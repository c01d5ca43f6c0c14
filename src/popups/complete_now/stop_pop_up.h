#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// Asks before running work is stopped. It is a design of MessagePopUp.
struct StopPopUp {
    static constexpr auto SCENE = "StopPopUp";
    static void layOut(Ref<SceneObject> root);
};

}
