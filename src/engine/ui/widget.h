#pragma once

#include "engine/draw/canvas.h"
#include "engine/ui/panel.h"

namespace quarrytide {

enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
Vector2 shareOf(Pivot pivot); // The pivot as a point of the unit square.

// A rectangle that shows something. Change its fields freely: the next frame draws the change without being told.
class Widget : public UiRect {
public:
    enum class Aspect { Free, FollowsWidth, FollowsHeight };

    int depth = 0; // The drawing order within the panel. At equal depths the newer widget is on top.
    int width = 100, height = 100;
    Color color;
    Pivot pivot = Pivot::Center; // The point of the rectangle that lies at the object's origin.
    Aspect aspect = Aspect::Free; // Which side is derived from the other through aspectRatio.
    float aspectRatio = 1; // width / height
    bool sizesCollider = false; // When set, the object's box collider is resized to cover the widget.

    Rect rect() const override;
    void fit(const Rect& inParent) override;
    DrawDepth drawDepth() const override;
    void setSize(int newWidth, int newHeight) { width = newWidth, height = newHeight; }

    virtual void layOut(); // Called once a frame, before anything is drawn.
    // finalColor is the widget's colour, with its alpha multiplied by that of all its ancestors.
    virtual void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) { }

    // Gives an object that has no collider one that covers this widget.
    void ensureCollider();

private:
    Widget* asWidget() override { return this; }
    void fitCollider();
    Rect coveredByCollider;
};

}
