#pragma once

#include "engine/core/task.h"

namespace quarrytide {

// The developer console's check of the secured store on the player's own device. The log tells how it went.
struct SecuredKeyValue_Tests {
    static Task<> test();
    static Task<> testMultipleSaves();
    static Task<> testNullSaves();
};

}
