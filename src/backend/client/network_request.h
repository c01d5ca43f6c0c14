#pragma once

#include "engine/core/task.h"
#include "engine/draw/picture.h"

namespace quarrytide {

// What the game fetches from elsewhere than its backend.
struct NetworkRequest {
    static Task<Own<Picture>> downloadTexture(std::string url); // none when it can't be had, which the log tells
};

}
