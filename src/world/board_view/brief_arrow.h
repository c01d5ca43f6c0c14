#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class CellContentRenderer;
enum class ArrowType;

// Shows the player where something lies.
struct BriefArrow {
    // The view may be none. Where an arrow points already, such as a lesson's, that one stays and no other comes.
    static void pointAt(const Ref<CellContentRenderer>& view, ArrowType type, double seconds);
};

}
