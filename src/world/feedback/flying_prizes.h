#pragma once

#include "engine/scene/template.h"

namespace quarrytide {

enum class Icon;

// The templates of the pieces in which rewards fly to their counters. There is one for each icon.
struct FlyingPrizes {
    static void addTemplates();
    static Template of(Icon icon);
};

}
