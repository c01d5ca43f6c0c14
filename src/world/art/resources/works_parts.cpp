/*
 * Provides the building blocks of workshops: plots and walls to build on, openings, roofs and
 * machinery. onPlot and onSideWall shift or turn the origin and then run the caller's build
 * function there, so parts made to face z also fit a side wall. Many parts add a solid and then
 * paint details on it, which ties the paint to the solid just before it. Proportions mostly derive
 * from a given size or radius.
 */
#include "world/art/resources/works_parts.h"

#include "world/art/kit/building_parts.h"

namespace quarrytide::toy {

namespace {
// A doorway with a round top, from the middle of its sill.
void arched(Model& m, Vector3 sill, Vector2 size, float depth, const Stuff& stuff)
{
    // The arc starts half a width below the top, so the whole opening is size.y high: one of 18 x
    // 32 has its arc from 23 up. The depth counts to both sides of the sill.
    const Vector3 spring = sill + Vector3{0, size.y - size.x / 2, 0}, half{0, 0, depth};
    // The clip matters for openings lower than they are wide, where the full circle would reach
    // below the sill.
    m.clipped(sill, {0, -1, 0}, [&] { m.rod(spring - half, spring + half, size.x / 2, stuff); });
    m.box(sill, {size.x, size.y - size.x / 2, 2 * depth}, stuff);
}
}

void onPlot(Model& m, Vector2 ground, const Stuff& stuff, const Model::Build& build)
{
    // The slab is 5 thick, and the same 5 lifts the building, so the two numbers belong together.
    m.box({}, {ground.x, 5, ground.y}, stuff);
    m.placed({0, 5, 0}, 1, 0, build);
}

void onSideWall(Model& m, Vector3 at, const Model::Build& build)
{
    // A quarter turn makes what faces z face x. Inside build(), x then runs along the wall and z
    // points out of it.
    m.placed(at, 1, 90, build);
}

// ---- Openings -----------------------------------------------------------------------------------------------------

void windowRow(Model& m, Vector3 middle, int count, float spacing)
{
    // The offset centres the row on middle: 2 windows stand at -12 and 12, 4 at -36, -12, 12 and
    // 36 with the default spacing.
    for (int i = 0; i < count; ++i) window(m, middle + Vector3{spacing * (i - (count - 1) / 2.0f), 0, 0});
}

void shopWindow(Model& m, Vector3 sill, Vector2 size, unsigned frameRgb)
{
    m.box(sill, {size.x, size.y, 3}, {frameRgb});
    // The glass is 2 smaller than the frame on each side and 0.6 further forward, or the frame
    // would cover it.
    m.box(sill + Vector3{0, 2, 0.6f}, {size.x - 4, size.y - 4, 3}, glass.tinted(0x6cc8f8).rounded(0.5f));
    // A width of 66 gives 4 panes of 16.5. At least one pane keeps narrow windows from dividing by
    // zero below.
    const int panes = std::max(1, static_cast<int>(size.x / 15));
    const float pane = size.x / panes, left = sill.x - size.x / 2;
    for (int i = 0; i < panes; ++i) {
        const Vector2 corner{left + pane * i, sill.y};
        m.paint(
            Shape::line(corner + Vector2{pane * 0.3f, size.y * 0.3f}, corner + Vector2{pane * 0.7f, size.y * 0.7f}, 3),
            0xd0f2ff);
        // The first pane has no bar at its left edge, since the frame is there already.
        if (i > 0) m.paint(Shape::box({corner.x - 0.9f, corner.y, 1.8f, size.y}), frameRgb);
    }
}

void roundWindow(Model& m, Vector3 centre, float radius, unsigned frameRgb)
{
    m.rod(centre - Vector3{0, 0, 2}, centre + Vector3{0, 0, 2}, radius, {frameRgb});
    const Shape bars = Shape::box({-radius, -0.8f, 2 * radius, 1.6f}) | Shape::box({-0.8f, -radius, 1.6f, 2 * radius});
    // The cross is cut out of the disc around the origin before the move. Where it was cut, and in
    // the outer quarter of the radius, the frame's colour stays visible.
    m.paint((Shape::disc({}, radius * 0.75f) - bars).moved(centre), 0x6cc8f8);
}

void barnDoor(Model& m, Vector3 sill, Vector2 size, unsigned rgb)
{
    m.box(sill, {size.x, size.y, 4}, staves.tinted(rgb));
    const Rect leaf{sill.x - size.x / 2, sill.y, size.x, size.y};
    const Shape braces = Shape::line({leaf.x, leaf.y}, {leaf.x + size.x, leaf.y + size.y}, 3)
        | Shape::line({leaf.x + size.x, leaf.y}, {leaf.x, leaf.y + size.y}, 3);
    // The difference of the two boxes is a border 3 wide inside the door. Its outer edge reaches 1
    // past the door so that no strip of wood is left at the rim.
    m.paint((Shape::box(leaf).grown(1) - Shape::box(leaf).grown(-3)) | braces, Tint::cream);
}

void archway(Model& m, Vector3 sill, Vector2 size, const Stuff& frame, const Stuff& inside)
{
    // With 8 more in width and 4 more in height, both arcs start at the same height and share a
    // centre, which makes the rim 4 wide all the way round. The inside is 0.5 deeper so that it
    // shows in front of the frame.
    arched(m, sill, size + Vector2{8, 4}, 2.5f, frame.rounded(1));
    arched(m, sill, size, 3, inside.rounded(0.01f));
}

void fireMouth(Model& m, Vector3 sill, Vector2 size)
{
    archway(m, sill, size, plaster, soot.tinted(0x58241c));
    const Shape flame = Shape::polygon({{-6, 1}, {-8, 9}, {-4, 7}, {0, 16}, {3, 8}, {7, 11}, {7, 4}, {5, 1}}, 1);
    // The flame is drawn for an opening 20 wide and scales with the width alone: at 30 it is 24
    // high. It starts in front of the inside, which ends at 3.
    m.placed(sill + Vector3{0, 0, 3.5f}, size.x / 20, 0, [&] {
        m.slab({}, flame, 2, {.rgb = 0xff8420, .glow = 1});
        m.paint(Shape::ellipse({-4, -3, 8, 12}), 0xffe858);
    });
}

// ---- Roofs --------------------------------------------------------------------------------------------------------

void pagodaRoof(Model& m, Vector3 eaves, Vector3 size, unsigned rgb)
{
    const Stuff tiles{rgb, Grain::Staves, 0.3f};
    // Both are half widths. The lower pyramid narrows to 0.62, twice the 0.31 of bend, which is
    // where the upper one starts, and that one ends near twice the 0.11 of top. Change the factors
    // together, or the slopes and the golden ridges come apart.
    const Vector3 bend{size.x * 0.31f, size.y * 0.36f, size.z * 0.31f}, top{size.x * 0.11f, size.y, size.z * 0.11f};
    m.placed(eaves, 1, 0, [&] {
        m.box({0, -2, 0}, {size.x, 2.5f, size.z}, tiles);
        m.pyramid({}, {size.x, bend.y, size.z}, tiles, 0.62f);
        m.pyramid({0, bend.y, 0}, {2 * bend.x, size.y - bend.y, 2 * bend.z}, tiles, 0.35f);
        m.box({0, size.y - 1, 0}, {2 * top.x + 4, 4, 2 * top.z + 4}, gold);
        m.mirrored([&] {
            for (const float way : {-1.0f, 1.0f})
                pipework(m,
                    {{top.x, top.y, way * top.z}, {bend.x, bend.y, way * bend.z},
                        {size.x * 0.47f, 2, way * size.z * 0.47f}, {size.x / 2 + 2, 7, way * (size.z / 2 + 2)}},
                    2.3f, gold);
        });
    });
}

// ---- Machinery ----------------------------------------------------------------------------------------------------

void smokestack(Model& m, Vector3 foot, float radius, float height, const Stuff& wall, unsigned bandRgb)
{
    const Vector3 top = foot + Vector3{0, height, 0};
    m.rod(foot, top, radius * 1.25f, radius * 0.85f, wall);
    m.band(top.y - 2.4f * radius, top.y - 1.4f * radius, bandRgb);
    // The rim starts 3 below the top and is 0.55 radii high, so a radius of 10 ends 2.5 above the
    // given height.
    m.drum(top - Vector3{0, 3, 0}, radius * 1.1f, radius * 0.55f, plaster);
    m.paint(Shape::disc({top.x, top.z}, radius * 0.68f), soot.rgb, Model::From::Top);
}

void smoke(Model& m, Vector3 from, float radius)
{
    constexpr Stuff puff{.rgb = Tint::white, .glow = 0.35f};
    m.ball(from + Vector3{0, 0.7f, 0} * radius, radius * 0.7f, puff);
    m.ball(from + Vector3{0.4f, 1.8f, -0.4f} * radius, radius, puff);
    m.ball(from + Vector3{1.2f, 2.3f, -0.9f} * radius, radius * 0.8f, puff);
}

void conveyor(Model& m, Vector3 foot, float length, unsigned rgb)
{
    m.placed(foot, 1, 0, [&] {
        m.mirrored([&] {
            for (const float z : {-9.0f, 9.0f}) m.box({length / 2 - 9, 0, z}, {5, 12, 5}, iron);
            // The axis is 5 from the end and the radius is 5, so the rollers finish exactly at the
            // given length, and their tops at 20 are level with the belt.
            m.rod({length / 2 - 5, 15, -11}, {length / 2 - 5, 15, 11}, 5, rubber);
        });
        m.box({0, 10, 0}, {length - 10, 10, 22}, rubber.tinted(0x585470).grained(Grain::Staves));
        for (const float z : {-12.0f, 12.0f}) m.box({0, 11, z}, {length - 4, 8, 3}, lacquer(rgb));
        // The dots go on the front rail, because the loop above adds it last.
        for (float x = 8 - length / 2; x < length / 2 - 4; x += 12) m.paint(Shape::disc({x, 15}, 2), Tint::white);
    });
}

void cogwheel(Model& m, Vector3 centre, float radius, const Stuff& stuff)
{
    // Each bar spans the full diameter, so four of them make eight teeth. The hub covers their
    // middle and is slightly thicker.
    for (int i = 0; i < 4; ++i)
        m.tilted(centre, {0, 0, 1}, 45.0f * i + 10,
            [&] { m.box({0, -radius, 0}, {radius * 0.4f, 2 * radius, 4}, stuff.rounded(1)); });
    m.rod(centre - Vector3{0, 0, 2.4f}, centre + Vector3{0, 0, 2.4f}, radius * 0.76f, stuff.rounded(1));
    m.paint(Shape::disc(centre, radius * 0.28f), mixed(stuff.rgb, Tint::ink, 0.6f));
}

void pipework(Model& m, const std::vector<Vector3>& points, float radius, const Stuff& stuff)
{
    // Neighbouring pieces share a point, so the pipe has no gaps. Fewer than two points draw
    // nothing.
    for (size_t i = 1; i < points.size(); ++i) m.limb(points[i - 1], points[i], radius, stuff);
}

void corrugated(Model& m, Vector2 size, const Stuff& stuff)
{
    // A width of 50 has 5 steps and therefore 6 ribs, 9 apart from -22.5 to 22.5. The minimum of 2
    // keeps narrow sheets ribbed and the division below valid.
    const int ribs = std::max(2, static_cast<int>(size.x / 10));
    m.box({0, -1.5f, 0}, {size.x, 3, size.y}, stuff.tinted(mixed(stuff.rgb, 0x404880, 0.18f)).rounded(1));
    for (int i = 0; i <= ribs; ++i) {
        const float x = (size.x - 5) * (static_cast<float>(i) / ribs - 0.5f);
        m.rod({x, 0.8f, -size.y / 2}, {x, 0.8f, size.y / 2}, 2.9f, stuff.rounded(1));
    }
}

}
