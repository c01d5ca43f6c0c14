#pragma once

namespace quarrytide {

// The kinds of object that fly over the board. A parcel of the object delivery has no controller.
enum class FlyBonusType { FlyBonus = 0, ExtraObject = 1, FlyRvBonus = 2, ObjectDelivery = 3, FlySale = 4 };

enum class FlySaleType { None = 0, SuperEnergy = 1 };

}
