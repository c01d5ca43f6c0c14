#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

#include <compare>
#include <limits>

namespace quarrytide {

// The greater one is drawn on top: panels count first, then the widgets in them.
struct DrawDepth {
    static constexpr int noPanel = std::numeric_limits<int>::min();

    int panel = noPanel;
    int widget = 0;
    friend auto operator<=>(const DrawDepth&, const DrawDepth&) = default;
};

// Panels and widgets implement this, so that touches reach what the player sees. A panel answers its own depth and the
// lowest one for the widget.
class Drawn : public virtual Object {
public:
    virtual DrawDepth drawDepth() const = 0;
    virtual bool shows(Vector2 worldPoint) const { return true; } // false where a panel clips it away
};

}
