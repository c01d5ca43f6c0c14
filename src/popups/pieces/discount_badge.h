#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class CandyLabel;
class Place;

// A red medallion that tells a discount.
struct DiscountBadge {
    static Ref<CandyLabel> addTo(const Place& place); // The label's object is a child of the badge.
};

}
