#pragma once

#include "engine/scene/scenes.h"

namespace quarrytide {

// The templates of the pointers that several features share.
struct CoreFeatureAssets {
    Template pointerProducedItem;
    Template pointerToRemove;
    Template pointerTimer;
};

// The templates of all features. The look of each feature reads its own record from here.
struct AllFeatureAssets {
    Template lockedFeaturePointer;
    CoreFeatureAssets coreFeatureAssets;
};

}
