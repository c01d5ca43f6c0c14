#pragma once

#include "engine/core/task.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/widget.h"

#include <optional>

namespace quarrytide {

// Scrolls a clipping panel on the same object: the panel moves, and its window moves back by the same amount. It hears
// drags on its own collider and on those that dragColliders() has found, and the mouse wheel.
class ScrollView : public Component, public PointerListener {
public:
    bool movesX = false, movesY = true;
    Pivot contentPivot = Pivot::TopLeft; // Aligns the content at the start, and whenever it is smaller than the view.
    bool staysInside = true; // The content springs back when it is released outside its bounds.
    bool automaticBounds = true; // When false, the content is measured only at reset().
    float wheelStep = 120;
    float rowHeight = 0; // When set, the view comes to rest with a whole row at its upper edge.

    Ref<Panel> panel() const;
    Rect bounds(); // The content's bounds, in the panel's units.
    void setBounds(const Rect& content); // Overrides the bounds until the content is measured again.
    bool shouldMove(); // True when the content is larger than the view.

    void reset(); // Scrolls back to the start.
    void moveRelative(Vector2 delta);
    void setDragAmount(Vector2 share); // 0 is the left or upper end, 1 the right or lower one
    Vector2 dragAmount();
    void pullBack(bool atOnce); // Moves the content back inside its bounds, or to a whole row.
    // Moves the panel smoothly to a local position. Ends with true there, and with false when something else moves it.
    Task<bool> springTo(Vector2 panelPosition, float strength = 10);
    void stopSpring();

    Vector2 momentum; // The gliding speed in units a second. It dies down by itself.
    bool isDragged() const { return held; }
    // How far it has followed the player in all, gliding and springing back included. What the game scrolls by a jump
    // or a tween isn't in it.
    Vector2 scrolledByPlayer() const { return wayOfPlayer; }

    void dragColliders(const Ref<SceneObject>& tree, bool alsoInactive = false);

    void disabled() override;
    void everyFrame() override;
    void pressed(bool down) override;
    void dragged(Vector2 delta) override;
    void scrolled(float steps) override;

private:
    Vector2 correction(); // The offset that would bring the content back inside its bounds.
    Vector2 wayToRest(); // The same, or else the one that leads to the nearest whole row.
    void followPlayer(Vector2 delta);
    Vector2 free(Vector2 delta) const { return {movesX ? delta.x : 0, movesY ? delta.y : 0}; }
    void moveSpring(float seconds);
    void glide(float seconds);

    Rect content;
    bool measured = false;
    bool held = false;
    bool moved = false; // True when the view has moved since the bounds were last checked.
    Vector2 dragSpeed;
    Vector2 wayOfPlayer;
    struct Spring {
        Vector2 target;
        float strength;
        Completion<bool> end;
    };
    std::optional<Spring> spring;
};

// Hands the drags on its own collider to a scroll view.
class DragScroll : public Component, public PointerListener {
public:
    Ref<ScrollView> view;

    void pressed(bool down) override;
    void dragged(Vector2 delta) override;
    void scrolled(float steps) override;
};

}
