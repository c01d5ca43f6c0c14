#pragma once

#include "engine/core/object.h"

namespace quarrytide {

// The base of every controller that exists once for each board. A world finds its controllers by their interfaces.
class IControllersFeature : public virtual Object { };

}
