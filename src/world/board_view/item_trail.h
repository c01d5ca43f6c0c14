#pragma once

#include "engine/ui/widget.h"

namespace quarrytide {

// Leaves little pictures along the way that its object travels. They stay where they were dropped, and fade there. An
// object at rest leaves none.
class ItemTrail : public Widget {
public:
    static constexpr auto SPARKS = "ItemTrail", LINE = "ItemTrailLine";
    static void layOutSparks(Ref<SceneObject> root);
    static void layOutLine(Ref<SceneObject> root);

    Own<Picture> picture;
    // Lengths count in the units of the items' pictures.
    float spacing = 20;
    float size = 30; // A mark's size at its birth. It shrinks as it fades.
    float scatter = 0; // How far a mark may drift away from the way.
    float lifetime = 0.5f; // In seconds.

    void late() override;
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    struct Mark {
        Vector2 place; // In the world.
        Vector2 drift;
        float age = 0;
    };

    std::vector<Mark> marks;
    std::optional<Vector2> lastPlace; // Where the last mark was dropped.
    float driftAngle = 0;
};

}
