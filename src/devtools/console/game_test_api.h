#pragma once

#include "engine/core/object.h"
#include "engine/core/per_run.h"

namespace quarrytide {

class IGameTestLoadingApi : public virtual Object {
public:
    virtual void show() = 0;
    virtual void hide() = 0;
};

struct GameTestApi {
    static inline PerRun<Own<IGameTestLoadingApi>> loading; // A busy sign for the pages' long operations, or none.
};

}
