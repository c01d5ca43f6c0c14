#pragma once

#include "engine/scene/component.h"
#include "engine/scene/draw_depth.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/ui_screen.h"

#include <array>

namespace quarrytide {

class Panel;
class Widget;

// Marks the top of an interface scene.
class UiRoot : public Component {
public:
    float activeHeight() const { return UiScreen::height; }
};

// Where one side of a rectangle lies: this far between the target's edges, plus an offset in units.
struct AnchorSide {
    Ref<SceneObject> target; // Without a target the side is not anchored.
    float relative = 0; // 0 is the target's left or bottom edge, 1 the right or top one
    float offset = 0;

    void set(Ref<SceneObject> newTarget, float newRelative, float newOffset)
    {
        *this = {newTarget, newRelative, newOffset};
    }
};

struct Anchors {
    enum class Update { OnEnable, EveryFrame, OnStart };
    AnchorSide left, right, bottom, top;
    Update update = Update::OnStart;
    bool fullScreen = false; // covers the whole screen, also beyond its safe part, in every frame

    bool any() const { return left.target || right.target || bottom.target || top.target || fullScreen; }
    void clear() { left = right = bottom = top = {}; }
    // All four sides, at the edges of one target; the margin is the space left free.
    void fill(Ref<SceneObject> target, float margin = 0);
};

// Base of panels and widgets: an upright rectangle on a scene object. Its alpha fades all that lies below it.
class UiRect : public Component, public Drawn {
public:
    float alpha = 1;
    Anchors anchors;

    virtual Rect rect() const = 0; // in the object's own units
    // Moves and resizes it to fill this rectangle, given in the parent's units.
    virtual void fit(const Rect& inParent) = 0;
    void updateAnchors(); // Applies the anchors now, whatever their update mode says.
    void moveBy(Vector2 delta); // The delta is in the parent's units. The anchors' offsets move along.

    // Clockwise from the bottom left one: 0 and 2 are the lowest and the highest.
    std::array<Vector2, 4> worldCorners() const;
    float finalAlpha() const; // Its own alpha multiplied by that of all its ancestors.
    Ref<Panel> panel() const; // The nearest panel among this rectangle and its ancestors.
    Ref<Panel> panelAbove() const;
    Ref<UiRect> outer() const; // The nearest panel or widget among its ancestors.

    void enabled() override;
    void start() override;
    void disabled() override;

private:
    friend class UiFrame;
    virtual Widget* asWidget() { return nullptr; }
    virtual Panel* asPanel() { return nullptr; }
    void findOuter() const;

    mutable UiRect* outerRect = nullptr;
    mutable Panel* outerPanel = nullptr;
    // The versions for which outerRect and outerPanel are valid.
    mutable uint32_t foundAtPlace = 0, foundAtStructure = 0;
    uint32_t laidOutFrame = 0;
};

}
