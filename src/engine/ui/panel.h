#pragma once

#include "engine/ui/ui_rect.h"

namespace quarrytide {

// Groups widgets: all of one panel are drawn above all of a lower one. A widget belongs to the nearest panel above it
// in the tree, from the moment it stands there. Without any panel it lies below all others.
class Panel : public UiRect {
public:
    int depth = 0;
    bool clips = false; // hides what lies outside its rectangle; panels inside it are clipped as well
    Vector2 clipCentre, clipSize{100, 100}; // The clipping rectangle, in the object's units.
    Vector2 clipOffset; // Shifts the clipping rectangle, so that it stays put while the panel scrolls.
    Vector2 clipSoftness;

    Rect rect() const override; // The clipping rectangle, or the safe part of the screen if the panel doesn't clip.
    void fit(const Rect& inParent) override;
    DrawDepth drawDepth() const override;
    bool shows(Vector2 worldPoint) const override;

private:
    Panel* asPanel() override { return this; }
};

}
