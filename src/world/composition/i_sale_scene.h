#pragma once

#include "engine/core/object.h"

namespace quarrytide {

// A scene in which sales start and show their icons.
class ISaleScene : public virtual Object {
public:
    virtual void updateSaleButtons() = 0;
};

}
