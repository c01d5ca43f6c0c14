#pragma once

#include "engine/core/object.h"

namespace quarrytide {

// The scene that shows a board. Views cast it to what they need of it.
class IMergeScene : public virtual Object { };

}
