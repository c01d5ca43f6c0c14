#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class BackwardTimer;
class Place;
class StateLayout;

enum class CompleteNowTimerStyles { MoreThanAnHour = 0, MoreThanAnMinute = 1 };

// A large countdown beside an hourglass. The plate is wider while the countdown has hours.
struct CountdownPlate {
    static CountdownPlate addTo(const Place& place);

    Ref<BackwardTimer> timer;
    Ref<StateLayout> layout; // It lies on the object that holds all parts.
};

}
