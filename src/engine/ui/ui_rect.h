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
    Ref<SceneObject> target; // none: the side is free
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
    virtual void fit(const Rect& inParent) = 0; // takes up this place in the parent's units
    void updateAnchors(); // now, not only when they are due
    void moveBy(Vector2 delta); // in the parent's units; anchors follow

    // Clockwise from the bottom left one: 0 and 2 are the lowest and the highest.
    std::array<Vector2, 4> worldCorners() const;
    float finalAlpha() const; // with all that lie above
    Ref<Panel> panel() const; // the nearest one, this included
    Ref<Panel> panelAbove() const;
    Ref<UiRect> outer() const; // the nearest rectangle above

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
    mutable uint32_t foundAtPlace = 0, foundAtStructure = 0; // what they were found for
    uint32_t laidOutFrame = 0;
};

}
