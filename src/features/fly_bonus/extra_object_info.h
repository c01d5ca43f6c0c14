#pragma once

#include "board/game/fly_bonus_type.h"
#include "board/model/merge_item_quantity.h"
#include "engine/core/vector.h"

#include <vector>

namespace quarrytide {

// What a flying object offers to the player who taps it.
struct ExtraObjectInfo {
    FlyBonusType flyBonusType = FlyBonusType::FlyBonus;
    ItemRef extraObjectItem; // The item that an extra object sells.
    std::vector<MergeItemQuantity> flyRvBonusItems; // The rewards of which a video brings one.
    Vector3 fromPosition; // Its x and y are the board point over which the object was tapped.
};

}
