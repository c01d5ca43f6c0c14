#pragma once

#include "engine/core/object.h"

namespace quarrytide {

// Sets the depth of a part that a template may leave out: a widget, a styled label, or anything with a setDepth().
template <class Part>
void setPartDepth(const Ref<Part>& part, int depth)
{
    if (!part) return;
    if constexpr (requires { part->uilabel(); })
        part->uilabel()->depth = depth;
    else if constexpr (requires { part->setDepth(depth); })
        part->setDepth(depth);
    else
        part->depth = depth;
}

}
