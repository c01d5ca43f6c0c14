/*
 * Hands out QUARRYTIDE_ASSETS, a macro whose value is fixed at compile time.
 */
#include "engine/core/build_info.h"

namespace quarrytide {

std::string assetsFolder()
{
    return QUARRYTIDE_ASSETS;
}

}
