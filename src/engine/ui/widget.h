#pragma once

#include "engine/draw/canvas.h"
#include "engine/ui/panel.h"

namespace quarrytide {

enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
Vector2 shareOf(Pivot pivot); // in the unit square

// A rectangle that shows something. Every change counts from the next drawing on; nothing has to be marked.
class Widget : public UiRect {
public:
    enum class Aspect { Free, FollowsWidth, FollowsHeight };

    int depth = 0; // within its panel; of equal ones the younger lies above
    int width = 100, height = 100;
    Color color;
    Pivot pivot = Pivot::Center; // the point of the rectangle that stands on the object
    Aspect aspect = Aspect::Free; // which side follows the other one
    float aspectRatio = 1; // width / height
    bool sizesCollider = false; // the object's box collider covers the widget

    Rect rect() const override;
    void fit(const Rect& inParent) override;
    DrawDepth drawDepth() const override;
    void setSize(int newWidth, int newHeight) { width = newWidth, height = newHeight; }

    virtual void layOut(); // once a frame, before anything is drawn
    // The color is the widget's own, with the alpha of all that lie above.
    virtual void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) { }

    // Gives an object that has no collider one that covers this widget.
    void ensureCollider();

private:
    Widget* asWidget() override { return this; }
    void fitCollider();
    Rect coveredByCollider;
};

}
