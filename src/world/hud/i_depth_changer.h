#pragma once

#include "engine/core/object.h"

namespace quarrytide {

// A widget of the HUD that has a panel of its own, whose depth must follow when the widget is lifted.
class IDepthChanger : public virtual Object {
public:
    virtual int currentDepth() const = 0;
    virtual void setDepth(int depth) = 0;
};

}
