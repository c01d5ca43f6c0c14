#pragma once

#include "engine/scene/scene_object.h"

#include <string>

namespace quarrytide {

// Shows the address of a page that no browser has opened.
struct NoBrowserPopUp {
    static constexpr auto SCENE = "NoBrowserPopUp";
    static void layOut(Ref<SceneObject> root);
    static void create(std::string address); // Over the active scene.
};

}
