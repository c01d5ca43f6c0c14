#pragma once

#include "engine/draw/model_math.h"
#include "engine/draw/pixels.h"
#include "engine/draw/shape.h"
#include "engine/draw/stuff.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace quarrytide {

class Solid;

// A system of coordinates inside a model: three directions at right angles, each of length 1, and one scale.
struct Placement {
    Vector3 origin, x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1};
    float scale = 1;

    Vector3 direction(Vector3 local) const { return x * local.x + y * local.y + z * local.z; }
    Vector3 point(Vector3 local) const { return origin + direction(local) * scale; }
    Vector3 localDirection(Vector3 outer) const { return {dot(outer, x), dot(outer, y), dot(outer, z)}; }
    Vector3 localPoint(Vector3 outer) const { return localDirection(outer - origin) / scale; }
};

// A small toy that is put together from solids and seen as the board is. All models share one sun, so they look alike.
//
// A cell is 100 x 100 with the origin in its middle. y is up, x runs to the lower right of the screen and z to the
// lower left; what faces z looks straight at the player after a turn of 45 degrees. A "foot" is the middle of a
// solid's underside. Building is cheap and rendering is not. Any thread may do either.
class Model {
public:
    using Build = std::function<void()>;

    // Solids with flat faces.
    void box(Vector3 foot, Vector3 size, const Stuff& stuff);
    void gable(Vector3 foot, Vector3 size, const Stuff& stuff); // Its ridge runs along z.
    void pyramid(Vector3 foot, Vector3 size, const Stuff& stuff, float topShare = 0); // The top's share of the base.
    void beam(Vector3 from, Vector3 to, float width, float thickness, const Stuff& stuff); // Its width lies level.
    void rock(Vector3 foot, Vector3 size, int seed, const Stuff& stuff);
    void crystal(Vector3 from, Vector3 tip, float radius, const Stuff& stuff);

    // Round solids. Balls and eggs end at the ground.
    void rod(Vector3 from, Vector3 to, float radius, float endRadius, const Stuff& stuff);
    void rod(Vector3 from, Vector3 to, float radius, const Stuff& stuff) { rod(from, to, radius, radius, stuff); }
    void drum(Vector3 foot, float radius, float height, const Stuff& stuff);
    void ball(Vector3 centre, float radius, const Stuff& stuff, float squash = 1);
    void egg(Vector3 centre, Vector3 radii, const Stuff& stuff);
    void limb(Vector3 from, Vector3 to, float radius, float endRadius, const Stuff& stuff); // A rod with round ends.
    void limb(Vector3 from, Vector3 to, float radius, const Stuff& stuff) { limb(from, to, radius, radius, stuff); }
    // A bent limb, which is drawn towards the middle point without reaching it.
    void curve(Vector3 from, Vector3 towards, Vector3 to, float radius, float endRadius, const Stuff& stuff);

    // Soft solids. They take several times as long to render as the others.
    void softBox(Vector3 foot, Vector3 size, float cornerRadius, const Stuff& stuff);
    void ring(Vector3 centre, Vector3 axis, float radius, float tubeRadius, const Stuff& stuff);
    // An outline in x and y, cut from a board that lies around z = at.z. The stuff's bevel rounds its edges.
    void slab(Vector3 at, const Shape& outline, float thickness, const Stuff& stuff);
    // Turned about the upright. The profile is a list of {radius, height} from the bottom up.
    void lathe(Vector3 foot, const std::vector<Vector2>& profile, const Stuff& stuff);

    // An emoji that stands upright and faces the player.
    void glyph(Vector3 foot, float size, std::string_view emoji, bool castsShadow = true);

    // These paint on the solid that was added last, right through it. An outline counts in x and y from the Front,
    // in z and y from the Side, and in x and z from the Top.
    enum class From { Front, Side, Top };
    void paint(const Shape& outline, unsigned rgb, From from = From::Front);
    void band(float fromHeight, float toHeight, unsigned rgb);
    void spot(Vector3 centre, float radius, unsigned rgb);

    // What build() adds is moved, scaled and turned about the upright: 90 degrees turn z into x.
    void placed(Vector3 at, float scale, float degrees, const Build& build);
    // What build() adds is moved and turned about an axis, counterclockwise for one at whom the axis points.
    void tilted(Vector3 at, Vector3 axis, float degrees, const Build& build);
    // What build() adds stands on the first point and leans so that its y points at the second.
    void aimed(Vector3 from, Vector3 to, const Build& build);
    // What build() adds appears twice: as it is, and mirrored from x to -x.
    void mirrored(const Build& build);
    // What build() adds is cut off at a plane. The normal points at the side that goes.
    void clipped(Vector3 through, Vector3 normal, const Build& build);

    // Places on the screen count in picture units from the origin, y up. A cell is 200 of them wide.
    static Vector2 onScreen(Vector3 point)
    {
        return {point.x - point.z, 1.1547f * point.y - 0.57735f * (point.x + point.z)};
    }
    bool empty() const { return solids.empty(); }

    // How many degrees the eye looks down. Below, the board's pitch is the default; landscapes are seen from lower.
    static constexpr float boardPitch = 35.26439f;
    Rect bounds(bool withShadow, float pitch = boardPitch) const; // It leaves room for a contour.
    std::vector<Vector2> outline() const; // A convex polygon of up to 16 corners. Nothing is rendered for it.
    // What shows in the area, as one polygon: its left and its right edge in each row, in steps of 2.5 units. It takes
    // a fraction of a millisecond.
    std::vector<Vector2> silhouette(const Rect& area) const;

    struct Layers { // Both are premultiplied.
        Pixels shadow, body;
    };
    Layers render(const Rect& area, float pixelsPerUnit, float pitch = boardPitch) const; // Slow work; see Hurry.

private:
    Solid& add(std::shared_ptr<Solid> solid, const Stuff& stuff);
    void within(const Placement& inner, const Build& build);
    Vector2 farthest(Vector2 screenDirection, float pitch = boardPitch) const;

    std::vector<std::shared_ptr<Solid>> solids;
    Placement placement;
};

// Rounds the corners of a line through these points and keeps its ends. For the profiles of lathes.
std::vector<Vector2> smoothed(std::vector<Vector2> points);

}
