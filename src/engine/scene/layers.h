#pragma once

#include <cstdint>
#include <string>

namespace quarrytide {

// A set of layers, one bit each. Cameras draw and rays meet only what lies on a layer of their mask.
using LayerMask = uint64_t;
inline constexpr LayerMask allLayers = ~LayerMask(0);

LayerMask layerNamed(const std::string& name); // the same bit for the same name, up to 64 names

}
