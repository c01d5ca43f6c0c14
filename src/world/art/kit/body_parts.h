#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/stuffs.h"

// What people and animals have in common. Outlines lie in x and y.
namespace quarrytide::toy {

Shape oval(Vector2 centre, float halfWidth, float halfHeight);
Shape stroke(Vector2 from, Vector2 towards, Vector2 to, float width); // It is bent as Model::curve is.
Shape withMirrorImage(const Shape& outline);

// An egg between two points: a lock of hair, a feather, an ear. A flat one lies in x and y and faces z.
void wisp(Model& m, Vector3 from, Vector3 to, float width, const Stuff& stuff, float flatness = 0);

// Paints a round, shining eye on the solid that was added last.
void paintEye(Model& m, Vector2 centre, float radius, unsigned iris);
void paintEyes(Model& m, Vector2 right, float radius, unsigned iris);

// The stuff of faces. It stays bright in the shadow of a hat or a mane.
constexpr Stuff bright(unsigned rgb)
{
    return {rgb, Grain::Plain, 0, 2, 0.3f};
}

}
