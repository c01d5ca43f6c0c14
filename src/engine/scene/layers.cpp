/*
 * Gives each new layer name the next free bit, in order of first use: 1, then 2, then 4.
 */
#include "engine/scene/layers.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace quarrytide {

LayerMask layerNamed(const std::string& name)
{
    static std::vector<std::string> names;
    const auto place = std::ranges::find(names, name);
    // Taken before push_back(), which may invalidate the iterators. For a new name it is the place
    // the name is about to get.
    const auto index = place - names.begin();
    if (place == names.end()) names.push_back(name);
    if (index >= 64) throw std::length_error("There are more than 64 layers");
    return LayerMask(1) << index;
}

}
