#pragma once

#include "engine/core/task.h"

namespace quarrytide {

struct FirebaseInit {
    // Whether the cloud authentication can be used. It is checked once in a run; until that check ends, others hear no.
    static Task<bool> initFirebase();
};

}
