#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// The cards above a selected item that the player has to wait for: its name, the countdown and a button that leads to
// the speed-up. Both are layouts of ToRemoveItemPointer.
struct CropsHarvestPointer {
    static constexpr auto TEMPLATE = "CropsHarvestPointer";
    static void layOut(Ref<SceneObject> root); // It also has a bar for the harvests that are left.
};

struct CommunityReloadingPointer {
    static constexpr auto TEMPLATE = "CommunityReloadingPointer";
    static void layOut(Ref<SceneObject> root);
};

}
