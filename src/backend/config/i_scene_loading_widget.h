#pragma once

#include "engine/core/object.h"

namespace quarrytide {

// The busy sign over a scene. Calls are counted: it goes with the last hide().
class ISceneLoadingWidget : public virtual Object {
public:
    virtual void show() = 0;
    virtual void hide() = 0;
};

}
