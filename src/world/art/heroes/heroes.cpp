/*
 * Builds the twelve heroes, as whole figures, as busts and as pieces for the board. The three
 * public functions all end in posedHero, which looks up the builder for the type in a table and
 * hands it the pose. A builder describes a Doll, then adds limbs, torso and head, with clothes in
 * between and mostly a hat and something to hold at the end. The order counts: paint and bands go
 * on the solid built last, so a shirt is painted after the torso and before buttons, straps or the
 * head are added.
 */
#include "world/art/heroes/heroes.h"

#include "world/art/heroes/belongings.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/doll.h"
#include "world/art/kit/props.h"

namespace quarrytide::toy {

namespace {
// ---- What several heroes wear -------------------------------------------------------------------------------------

Shape neckline(float halfWidth, float lowest)
{
    // The V opens at height 57 and points down to lowest.
    return Shape::polygon({{-halfWidth, 57}, {halfWidth, 57}, {0, lowest}}, 0.5f);
}

void paintBelt(Model& m, unsigned rgb)
{
    m.band(24, 29, rgb);
    // The buckle sticks out 0.6 above and below the belt, and its middle is cut away so that the
    // belt shows through.
    m.paint(Shape::box({-4, 23.4f, 8, 6.2f}, 1.2f) - Shape::box({-2, 25.2f, 4, 2.6f}), gold.rgb);
}

void spectacles(Model& m, float x, const Stuff& frame)
{
    // One call makes one lens. It turns by 1.4 degrees for each unit of x, so a lens at 9 turns
    // 12.6 degrees to follow the face, and one at -9 turns the other way.
    m.placed({x, 1.5f, 21}, 1, x * 1.4f, [&] { m.ring({}, {0, 0, 1}, 7, 0.85f, frame); });
}

void skirt(Model& m, float hem, const Stuff& stuff)
{
    // The skirt widens from 15.5 at the waist to 22 at the hem, so the hem must be below 31.
    m.rod({0, hem, 0}, {0, 31, 0}, 22, 15.5f, stuff);
}

void tropicalFlower(Model& m, Vector3 centre, float radius, unsigned rgb)
{
    // Five petals at steps of 72 degrees fill the circle. Their tips come 2 forward, level with
    // the yellow middle.
    for (int i = 0; i < 5; ++i)
        m.tilted(centre, {0, 0, 1}, 72.0f * i, [&] { wisp(m, {}, {0, radius, 2}, radius * 0.8f, bright(rgb), 0.6f); });
    m.ball(centre + Vector3{0, 0, 2}, radius * 0.24f, bright(Tint::yellow));
}

void paintBlossoms(Model& m, unsigned rgb)
{
    // These places are on the torso, so the torso must be the solid built last when this is
    // called.
    for (const Vector2 at : {Vector2{-11, 44}, {10, 46}, {-12, 30}, {13, 33}, {1, 26}}) {
        m.paint(Shape::star(at, 4.2f, 2.6f, 5, 1.3f), rgb);
        m.paint(Shape::disc(at, 1.1f), Tint::yellow);
    }
}

// ---- The town -----------------------------------------------------------------------------------------------------

void keyToTheTown(Model& m)
{
    m.limb({0, -10, 0}, {0, 30, 0}, 2.4f, gold);
    m.ring({0, -15, 0}, {0, 0, 1}, 6, 2.4f, gold);
    for (const float y : {19.0f, 26.0f}) m.box({-5, y, 0}, {9, 4.4f, 3.4f}, gold);
}

void mayorFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0x7a58c4,
        .trousers = 0x4c4468,
        .shoes = 0x342c44,
        .girth = 1.2f,
        .hair = 0xf0eef6,
        .eyes = 0x3c84d0,
        .nose = 3.9f,
        .brows = 2.6f,
        .gesture = Doll::Gesture::Waving,
        .pose = pose};
    doll.buildLimbs(m);
    doll.buildTorso(m);
    // The wide V goes first and the narrow white one over it, so that the rest of the first is
    // left as lapels.
    m.paint(neckline(13, 24), 0x583c9c);
    m.paint(neckline(9, 30), Tint::white);
    // The sash is two lines on the same path. The red one is 2.5 narrower, which leaves a gold
    // edge of 1.25 on either side.
    m.paint(Shape::line({-15, 50}, {19, 23}, 8.5f), gold.rgb);
    m.paint(Shape::line({-15, 50}, {19, 23}, 6), Tint::red);
    // The coin hangs on the sash, which passes height 33 at x = 6. It is a solid, so it follows
    // the last paint for the torso.
    m.tilted({6, 33, 21}, {1, 0, 0}, -10, [&] { coin(m, {}, 5.6f); });
    bow(m, {0, 51, 14}, 15, Tint::red);
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        m.mirrored([&] {
            for (const Vector3 curl : {Vector3{21, 9, 2}, {23.5f, 5, -3}, {20.5f, 4, 7}})
                m.ball(curl, 5, bright(doll.hair));
        });
        doll.moustache(m, 13, 2);
        // A single lens on one side makes a monocle.
        spectacles(m, 9, gold);
    });
    Doll::wearing(
        m, [&] { m.tilted({1, 2.5f, 3}, {0, 0, 1}, -6, [&] { m.placed({}, 0.9f, 0, [&] { topHat(m); }); }); });
    doll.holding(m, 1, 16, [&] { keyToTheTown(m); });
}

void stethoscope(Model& m)
{
    const Stuff tube{0x3c4868};
    // The two tubes from the neck meet at {0, 39, 17.5}, and the next curve takes up at that same
    // point and leads to the chest piece.
    m.mirrored([&] { m.curve({8, 54, 9}, {11, 41, 18}, {0, 39, 17.5f}, 1.2f, 1.2f, tube); });
    m.curve({0, 39, 17.5f}, {1, 30, 19}, {8, 33, 16}, 1.2f, 1.2f, tube);
    m.rod({8, 33, 14}, {8.6f, 33.6f, 18}, 3.6f, silver);
}

void doctorsBag(Model& m)
{
    m.ring({0, -4, 0}, {0, 0, 1}, 5.5f, 1.5f, darkTimber);
    // The bag hangs below the origin, with the handle reaching just above it. It runs from -25 to
    // -5, so the cross at -15 is in its middle.
    m.softBox({0, -25, 0}, {26, 20, 13}, 4.5f, lacquer(Tint::red));
    m.paint(medicalCross({0, -15}, 6), Tint::white);
}

void doctorFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0xf6faff,
        .trousers = 0x30bcb4,
        .shoes = 0x189890,
        .girth = 0.9f,
        .skin = 0xf8c8a0,
        .hair = 0x9a4828,
        .eyes = 0x38a060,
        .nose = 2.2f,
        .brows = 1.3f,
        .lashes = true,
        .pose = pose};
    doll.buildLimbs(m);
    skirt(m, 16, bright(doll.coat));
    // The gap in the coat shows the colour of the trousers. It has to be painted before
    // buildTorso, while the skirt is still the last solid.
    m.paint(Shape::polygon({{-6, 14}, {6, 14}, {0, 32}}), doll.trousers);
    doll.buildTorso(m);
    m.paint(neckline(11, 30), 0xc8d8ee);
    m.paint(neckline(8, 35), doll.trousers);
    stethoscope(m);
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        doll.shortHair(m), doll.fringe(m, 6);
        m.ball({0, 30, -8}, 11, {doll.hair, Grain::Plain, 0.22f});
        m.ring({0, 24.5f, -6.5f}, {0, 1, -0.2f}, 9, 2.2f, {Tint::teal});
        m.mirrored([&] { m.ball({23.5f, -8, 3}, 1.9f, lacquer(Tint::white)); });
        m.tilted({-10, 20, 16}, {1, 0.6f, 0}, -22, [&] {
            m.rod({}, {0, 0, 2.4f}, 6.6f, {0x8c98b4});
            // The small disc is cut out, so that the mirror keeps a dark hole in its middle.
            m.paint(Shape::disc({}, 5) - Shape::disc({}, 1.4f), 0xa8e8ff);
        });
    });
    doll.holding(m, 1, 0, [&] { doctorsBag(m); });
}

void builderFigure(Model& m, Doll::Pose pose)
{
    // Fields that are not named here, such as the eyes, keep the defaults of Doll.
    const Doll doll{.coat = 0xfa8424,
        .trousers = 0x3c64b4,
        .shoes = 0x9a5c2c,
        .sleeves = 0x58a8e8,
        .shortSleeves = true,
        .girth = 1.08f,
        .skin = 0xf0b484,
        .hair = 0x54342a,
        .nose = 3.5f,
        .brows = 2.8f,
        .pose = pose};
    doll.buildLimbs(m);
    doll.buildTorso(m);
    m.band(35, 39, 0xf4f8c8);
    m.paint(withMirrorImage(Shape::line({10, 38}, {9, 56}, 3.4f)), 0xf4f8c8);
    // The shirt is painted over the bright band, so the waistcoat seems to stand open: the band
    // from 35 to 39 is broken between -4 and 4.
    m.paint(Shape::box({-4, 28, 8, 30}), doll.sleeves);
    paintBelt(m, darkTimber.rgb);
    m.placed({12, 17, 15}, 1, 35, [&] { m.softBox({}, {10, 11, 6}, 2, {0xc88848}); });
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        // The stubble is a large oval with room for the mouth cut out. It is painted before the
        // hair, while the head is still the last solid, in a colour 42% of the way from skin to
        // hair.
        const Shape stubble = oval({0, -20}, 21, 12.5f) - oval({0, -9}, 10.5f, 8.2f);
        m.paint(stubble, mixed(doll.skin, doll.hair, 0.42f));
        doll.shortHair(m);
        m.rod({23, 5, 12}, {27, 0, -4}, 1.6f, {Tint::red}); // A pencil sticks behind his ear.
    });
    Doll::wearing(m, [&] { hardHat(m); });
    // clawHammer is built from the end of its handle, so it is lowered by 14. That brings the
    // origin onto the sleeve of the grip, which ends at 22.
    doll.holding(m, 0.68f, 32, [&] { m.placed({0, -14, 0}, 1, 0, [&] { clawHammer(m); }); });
}

void strawHat(Model& m)
{
    m.rod({0, -1, 0}, {0, 4, 0}, 37, 20, straw);
    // The normal points to the side that is cut away, so this keeps the half of the ball above 0
    // and nothing of it hangs down into the face.
    m.clipped({}, {0, -1, 0}, [&] { m.ball({0, 3, 0}, 19.5f, straw, 0.95f); });
    m.band(3, 9, Tint::red);
}

void hayFork(Model& m)
{
    m.rod({0, -37, 0}, {0, 32, 0}, 2, timber);
    // The mirrored curve gives the two outer tines, and the limb below is the one in the middle.
    m.mirrored([&] { m.curve({0, 30, 0}, {10, 29, 0}, {8, 52, 0}, 2, 1.1f, silver); });
    m.limb({0, 28, 0}, {0, 54, 0}, 2.2f, 1.1f, silver);
}

void farmerFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0xe05848,
        .trousers = 0x4c9a48,
        .shoes = 0x6a4430,
        .skin = 0xf8bc94,
        .hair = 0xeeeae6,
        .eyes = 0x6a8c3c,
        .nose = 4.2f,
        .brows = 3,
        .pose = pose};
    doll.buildLimbs(m);
    doll.buildTorso(m);
    m.paint(chequers({-20, 30, 40, 28}, 4), 0xf8a890);
    // The dungarees are painted over the chequered shirt from the bottom up: waist, then bib and
    // straps, then pocket and buttons. Painted earlier, they would disappear under the chequers.
    m.band(18, 32, doll.trousers);
    m.paint(Shape::box({-10, 28, 20, 15}, 2) | withMirrorImage(Shape::line({8, 40}, {10, 56}, 4)), doll.trousers);
    m.paint(Shape::box({-5, 29, 10, 7}, 2), 0x387838);
    m.paint(withMirrorImage(Shape::disc({8, 40.5f}, 1.8f)), gold.rgb);
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        doll.shortHair(m), doll.beard(m, 9);
        m.rod({4, -10, 19}, {19, -6, 25}, 0.7f, straw); // He chews an ear of wheat.
        wisp(m, {17, -6.6f, 24}, {28, -2, 27}, 4, straw);
    });
    Doll::wearing(m, [&] { strawHat(m); });
    doll.holding(m, 1, 11, [&] { hayFork(m); });
}

void stopPaddle(Model& m)
{
    m.limb({0, -8, 0}, {0, 14, 0}, 2, rubber);
    m.rod({0, 22, -1.5f}, {0, 22, 1.5f}, 11, lacquer(Tint::white));
    // The bar is cut out of the red disc, so the white of the paddle shows through. The disc is 2
    // smaller than the paddle, which leaves a white rim as well.
    m.paint(Shape::disc({0, 22}, 9) - Shape::box({-6.5f, 20, 13, 4}, 1), Tint::red);
}

void policeFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0x3868cc,
        .trousers = 0x283c80,
        .shoes = 0x2c2838,
        .skin = 0xa86c44,
        .hair = 0x2c2028,
        .eyes = 0x5a3018,
        .nose = 3.5f,
        .brows = 2.2f,
        .pose = pose};
    doll.buildLimbs(m);
    doll.buildTorso(m);
    m.paint(neckline(9, 36), 0xc4e4ff);
    m.paint(Shape::polygon({{0, 54}, {2.4f, 39}, {0, 35}, {-2.4f, 39}}, 0.4f), 0x202848);
    // The pocket and the belt are painted before the star, since the star is built from solids.
    m.paint(Shape::box({-14, 36, 8, 6}, 1.5f), doll.trousers);
    paintBelt(m, 0x2c2838);
    m.placed({9, 40, 15}, 1, 28, [&] { star(m, {}, 5.4f); });
    m.mirrored([&] { wisp(m, {9, 54.5f, 0}, {21, 50.5f, 0}, 6, gold); });
    doll.buildHead(m);
    Doll::onHead(m, [&] { doll.shortHair(m); });
    Doll::wearing(m, [&] {
        // The crown takes the colour of the coat, so that cap and uniform stay matched.
        peakedCap(m, doll.coat, 0x202848, 18);
        m.slab({0, 11, 25}, shieldOutline({}, 5), 3, gold);
    });
    doll.holding(m, 1, 22, [&] { stopPaddle(m); });
}

void steeringWheel(Model& m)
{
    const Vector3 hub{-7, 10, 2};
    m.ring(hub, {0, 0, 1}, 12, 2.3f, lacquer(Tint::red));
    // The spokes point at 60, 180 and 300 degrees, so one of them goes straight down. They are 12
    // long, the same as the radius of the rim.
    for (int i = 0; i < 3; ++i) m.tilted(hub, {0, 0, 1}, 60 + 120.0f * i, [&] { m.rod({}, {0, 12, 0}, 1.6f, silver); });
    m.ball(hub, 3.8f, gold);
}

void flatCap(Model& m)
{
    m.tilted({0, 0.5f, 15}, {1, 0, 0}, 14, [&] { m.egg({}, {18, 2.2f, 16}, lacquer(0x38303c)); });
    m.drum({0, -1, 0}, 22.5f, 8, {Tint::white});
    // Chequers of 3.5 in a height of 7 make two rows around the band. They come before the yellow
    // crown is built over it.
    m.paint(chequers({-24, 0, 48, 7}, 3.5f), Tint::ink);
    m.egg({2, 11, 1}, {26, 9, 24.5f}, {0xffcc24});
    m.ball({2, 20, 1}, 2.6f, {0x38303c});
}

void taxiDriverFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0xffc824,
        .trousers = 0x54506c,
        .shoes = 0xb04838,
        .sleeves = 0xf6f2ea,
        .shortSleeves = true,
        .girth = 1.14f,
        .skin = 0xdca06c,
        .hair = 0x342630,
        .nose = 3.8f,
        .brows = 2.8f,
        .gesture = Doll::Gesture::Waving,
        .pose = pose};
    doll.buildLimbs(m);
    doll.buildTorso(m);
    m.paint(chequers({-22, 25, 44, 8}, 4), Tint::ink);
    m.paint(neckline(9, 35), doll.sleeves);
    bow(m, {0, 50.5f, 14}, 13, 0x38303c);
    doll.buildHead(m);
    Doll::onHead(m, [&] { doll.shortHair(m), doll.moustache(m, 10, 0.5f); });
    Doll::wearing(m, [&] { m.tilted({}, {0, 0, 1}, -7, [&] { flatCap(m); }); });
    doll.holding(m, 1, 10, [&] { steeringWheel(m); });
}

void fireHelmet(Model& m)
{
    const Stuff shell = lacquer(0xe83830);
    m.rod({0, -3, -3}, {0, 3, -2}, 31, 22, shell);
    // The cut at height 0 takes off the lower halves of the shell and the crest. The crest is a
    // thin egg, taller than the shell, so just a ridge of it stands out.
    m.clipped({}, {0, -1, 0}, [&] {
        m.ball({}, 22.5f, shell, 0.98f);
        m.egg({}, {3.5f, 28, 24}, gold);
    });
    m.tilted({0, 12, 22}, {1, 0, 0}, -14, [&] {
        m.slab({}, shieldOutline({}, 8), 4, gold);
        // A disc with a leaning triangle on top makes the flame, painted while the shield is the
        // last solid.
        m.paint(Shape::disc({0, -1.5f}, 3.8f) | Shape::polygon({{-3.2f, 0}, {3.4f, 0}, {1, 6.5f}}), Tint::red);
    });
}

void firemanFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0xd83c34,
        .trousers = 0x484460,
        .shoes = 0xffc824,
        .girth = 1.05f,
        .skin = 0xffd4b0,
        .hair = 0xf08428,
        .eyes = 0x30a0c8,
        .nose = 3,
        .brows = 2.3f,
        .freckles = true,
        .pose = pose};
    doll.buildLimbs(m);
    doll.buildTorso(m);
    // Each stripe is 5.5 high with 1.5 of white over its middle, leaving 2 of yellow above and
    // below. The lower one has yellow from 23 and white from 25 to 26.5.
    for (const float y : {23.0f, 37.0f}) m.band(y, y + 5.5f, Tint::yellow), m.band(y + 2, y + 3.5f, Tint::white);
    // The front closure runs over the stripes, so it is painted after them.
    m.paint(Shape::box({-2, 18, 4, 40}), 0x982424);
    m.ring({0, 53, 1}, {0, 1, 0.2f}, 11, 3.4f, {doll.trousers});
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        doll.shortHair(m);
        m.mirrored([&] { wisp(m, {21.5f, 5, 8}, {18, -13, 10}, 7, bright(doll.hair)); });
    });
    Doll::wearing(m, [&] { fireHelmet(m); });
    // The extinguisher is 40 high and its levers are between 44 and 53. Lowered by 50, the levers
    // are near the origin and the bottle hangs below.
    doll.holding(m, 0.66f, 0, [&] { m.placed({-2, -50, 3}, 1, 0, [&] { waterExtinguisher(m, 13, 40); }); });
}

void designerFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0xfaf6ff,
        .trousers = 0x5c48a0,
        .shoes = Tint::pink,
        .girth = 0.86f,
        .skin = 0xffdcbc,
        .hair = 0xfcd050,
        .eyes = 0x7860d8,
        .nose = 2,
        .brows = 1.3f,
        .lashes = true,
        .pose = pose};
    doll.buildLimbs(m);
    skirt(m, 17, {0xe858b0});
    // The spots belong to the skirt, so they come before the torso is built.
    m.spot({-8, 22, 18}, 3, Tint::yellow), m.spot({4, 25, 18}, 2.4f, Tint::sky),
        m.spot({12, 20, 17}, 2.6f, Tint::white);
    doll.buildTorso(m);
    // Four stripes of 2.2 start at 32, 37, 42 and 47.
    for (int i = 0; i < 4; ++i) m.band(32 + 5.0f * i, 34.2f + 5.0f * i, doll.trousers);
    m.ring({0, 52, 1}, {0, 1, 0.3f}, 10, 3, {Tint::teal});
    wisp(m, {5, 51, 13}, {11, 38, 16}, 6.5f, {Tint::teal}, 0.5f);
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        doll.shortHair(m), doll.fringe(m, -9);
        m.mirrored([&] { m.limb({19, 8, -1}, {22, -12, -1}, 7, 9.5f, bright(doll.hair)); });
        for (const float x : {-9.0f, 9.0f}) spectacles(m, x, lacquer(0xe03890));
        // The bridge fills the gap between the lenses, whose inner edges are 2 from the middle.
        m.rod({-2.5f, 2.5f, 22.5f}, {2.5f, 2.5f, 22.5f}, 0.8f, {0xe03890});
        m.tilted({6, 23, -3}, {0, 0, 1}, -17, [&] {
            m.egg({}, {25, 9, 23}, {0xe858b0});
            m.limb({0, 8, 0}, {1, 13, 0}, 1.8f, {0xe858b0});
        });
    });
    doll.holding(m, 0.85f, 17, [&] { m.placed({0, -20, 0}, 1, 0, [&] { paintbrush(m, timber, Tint::sky, 12); }); });
}

// ---- The warm island ----------------------------------------------------------------------------------------------

void grassSkirt(Model& m)
{
    // The 22 blades alternate: the even ones are green and reach down to 9, the odd ones are
    // yellow and end at 11, which makes the hem ragged.
    for (int i = 0; i < 22; ++i)
        wisp(m, around(i / 22.0f, 13, 33), around(i / 22.0f, 23, 9 + 2.0f * (i & 1)), 6.5f,
            {i & 1 ? 0xf0d060u : 0xb8d444u});
    m.ring({0, 31, 0}, {0, 1, 0}, 15, 2.2f, {Tint::red});
}

void flowerGarland(Model& m)
{
    constexpr unsigned colors[] = {Tint::pink, Tint::white, Tint::yellow};
    // The squares of i bend the row around the neck. The middle flower is at height 43 and depth
    // 16, and the outer ones are 9 higher and almost 6 further back. Adding 3 keeps the colour
    // index from going negative, and the row begins and ends in pink.
    for (int i = -3; i <= 3; ++i)
        tropicalFlower(m, {3.9f * i, 43 + 1.0f * i * i, 16 - 0.65f * i * i}, 4.4f, colors[(i + 3) % 3]);
}

void coconutDrink(Model& m)
{
    // Here the normal points up, so the shell is cut open at 15. The white filling starts at 14
    // and ends slightly above the cut, which closes the opening.
    m.clipped({0, 15, 0}, {0, 1, 0}, [&] { m.ball({0, 10, 0}, 9.5f, {0x96603a, Grain::Fur}); });
    m.drum({0, 14, 0}, 7, 1.4f, bright(Tint::white));
    m.rod({-1, 14, 0}, {-6, 28, 0}, 1.2f, {Tint::sky});
    tropicalFlower(m, {5, 16, 6}, 5, Tint::pink);
}

void hawaiianFigure(Model& m, Doll::Pose pose)
{
    constexpr unsigned skin = 0xd09060;
    // Trousers, shoes and sleeves have the colour of the skin, so that legs, feet and arms look
    // bare.
    const Doll doll{.coat = 0xf87058,
        .trousers = skin,
        .shoes = skin,
        .sleeves = skin,
        .shortSleeves = true,
        .girth = 0.82f,
        .skin = skin,
        .hair = 0x3c2838,
        .nose = 2.3f,
        .brows = 1.3f,
        .lashes = true,
        .gesture = Doll::Gesture::Waving,
        .pose = pose};
    doll.buildLimbs(m);
    doll.buildTorso(m);
    // This bares the shoulders above the top. It has to come before the skirt and the garland,
    // which are solids.
    m.band(48, 58, skin);
    grassSkirt(m), flowerGarland(m);
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        const Stuff hair{doll.hair, Grain::Plain, 0.25f};
        doll.shortHair(m), doll.fringe(m, 0);
        m.egg({0, -8, -17}, {23, 27, 10}, hair);
        m.mirrored([&] { m.curve({19, 8, -4}, {28, -10, -8}, {18, -28, -18}, 8, 6, hair); });
        m.placed({-18, 16, 15}, 1, -20, [&] { tropicalFlower(m, {}, 11, 0xff4870); });
    });
    doll.holding(m, 1, 0, [&] { m.placed({-2, 2, 2}, 1, 0, [&] { coconutDrink(m); }); });
}

void spyglass(Model& m)
{
    m.rod({0, -12, 0}, {0, 2, 0}, 2.8f, gold);
    m.rod({0, -2, 0}, {0, 22, 0}, 4, 4.8f, darkTimber);
    m.rod({0, 20, 0}, {0, 28, 0}, 5.8f, gold);
    // The lens is painted on the upper end of the gold rim, and is 1.6 smaller, so that the rim
    // stays visible.
    m.paint(Shape::disc({}, 4.2f), glass.rgb, Model::From::Top);
}

void captainFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0x24608c,
        .trousers = 0xf4f4fa,
        .shoes = 0x2c2838,
        .girth = 1.15f,
        .skin = 0xf4b890,
        .hair = 0x8c5434,
        .eyes = 0x3878b8,
        .nose = 3.8f,
        .brows = 3,
        .pose = pose};
    doll.buildLimbs(m);
    doll.buildTorso(m);
    m.band(20, 23, gold.rgb);
    m.mirrored([&] {
        for (const float y : {28.0f, 35.0f}) m.ball({6.5f, y, 19}, 2.2f, gold);
        m.egg({17, 53, 0}, {7, 2.8f, 6}, gold);
        // Four threads hang from each epaulette. The square of i draws them in at the ends, with x
        // at 21.5, 22.5, 21.5 and 18.5, so they follow its rounded edge.
        for (int i = -1; i <= 2; ++i) m.limb({22.5f - i * i, 52, 2.6f * i}, {24.0f - i * i, 47, 3.0f * i}, 1.2f, gold);
    });
    doll.buildHead(m);
    Doll::onHead(m, [&] { doll.shortHair(m), doll.beard(m, 5), doll.moustache(m, 12, 2.5f); });
    Doll::wearing(m, [&] { captainsCap(m); });
    doll.holding(m, 1, 24, [&] { spyglass(m); });
}

void surferFigure(Model& m, Doll::Pose pose)
{
    constexpr unsigned skin = 0xeca870;
    const Doll doll{.coat = 0x20bcd0,
        .trousers = 0xf86838,
        .shoes = skin,
        .sleeves = skin,
        .shortSleeves = true,
        .shortTrousers = true,
        .girth = 0.9f,
        .skin = skin,
        .hair = 0xffe070,
        .eyes = 0x20a8c0,
        .brows = 2.2f,
        .gesture = Doll::Gesture::Waving,
        .pose = pose};
    // A bust is posed without arms, and then the board is left out too. It is built before the
    // doll, so it cannot come between the torso and its paint.
    if (!pose.armless) m.tilted({-33, 0, -5}, {0, 0, 1}, 7, [&] { m.placed({}, 1.1f, 0, [&] { shortboard(m); }); });
    doll.buildLimbs(m);
    doll.buildTorso(m);
    m.band(18, 27, doll.trousers);
    // The two strokes meet at {0, 35}, one bowed up and the other down, and so form one wave
    // across the chest.
    m.paint(stroke({-16, 35}, {-8, 41}, {0, 35}, 3) | stroke({0, 35}, {8, 29}, {16, 35}, 3), Tint::white);
    // The neck opening is painted over the wave, and the cord over the bare skin, so these lines
    // must stay in this order.
    m.paint(oval({0, 56}, 10, 13), skin);
    m.paint(stroke({-7, 54}, {0, 41}, {7, 54}, 1), darkTimber.rgb);
    m.limb({0, 47.5f, 15}, {0, 43, 17}, 2.2f, 0.7f, bright(Tint::white));
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        doll.shortHair(m);
        for (int i = -4; i <= 4; ++i) { // The wind has been in his hair.
            // The angle goes from -1.6 to 1.6 radians, about 92 degrees to either side of straight
            // up, so the tufts fan out from ear to ear. Their tips are shifted by 7 to the same
            // side, and the outer ones droop by the square of i.
            const Vector3 way{std::sin(i * 0.4f), std::cos(i * 0.4f), 0};
            m.curve(way * 17 + Vector3{0, 2, 3}, way * 29 + Vector3{-2, 3, 2},
                way * 30 + Vector3{7, 2 - 0.5f * i * i, 0}, 7, 1.4f, bright(doll.hair));
        }
        m.mirrored([&] {
            m.tilted({7.5f, 19.5f, 14}, {1, -0.4f, 0}, -35, [&] {
                m.egg({}, {7.6f, 5.4f, 2.6f}, lacquer(Tint::red));
                // The dark lens is smaller than the egg behind it, which leaves a red frame.
                m.paint(oval({}, 6, 3.9f), 0x303868);
            });
        });
    });
}

void sunHat(Model& m)
{
    const Stuff canvas{0xf4e2b0};
    m.rod({0, -3, 0}, {0, 4, 0}, 30, 21, canvas);
    m.rod({0, 2, 0}, {0, 18, 0}, 21.5f, 17.5f, canvas.rounded(5));
    m.band(4, 9, Tint::teal);
}

void photoCamera(Model& m, Vector3 foot)
{
    m.softBox(foot, {18, 12, 7}, 2, rubber);
    // The heights of a band count from the ground of the model and not from the camera, so foot.y
    // is added. With the foot at 30 the band goes from 38.5 to 43, over the top edge of the body
    // at 42.
    m.band(foot.y + 8.5f, foot.y + 13, silver.rgb);
    m.rod(foot + Vector3{0, 6, 0}, foot + Vector3{0, 6, 7}, 4.8f, silver);
    // The glass is 1.5 smaller than the lens tube, which was built just before it and takes the
    // paint.
    m.paint(Shape::disc(foot + Vector3{0, 6, 0}, 3.3f), 0x3060b0);
}

void foldedMap(Model& m)
{
    for (int i = 0; i < 3; ++i) {
        // The panels turn 25 degrees one way and the other, like a folded sheet.
        m.placed({-14 + 8.0f * i, 1, 3}, 1, i == 1 ? -25 : 25, [&] { m.box({}, {9, 20, 1.2f}, bright(Tint::cream)); });
        // The whole map is painted again for each panel, since paint reaches the panel built last.
        // The places are the same each time, so the picture runs on across the folds.
        m.paint(Shape::box({-16, 3, 20, 16}, 1), 0x70d0f0);
        m.paint(oval({-9, 10}, 5.5f, 4.5f) | oval({-3, 13}, 4.5f, 4), 0x88d050);
        m.paint(Shape::disc({-6, 12}, 1.7f), Tint::red);
    }
}

void touristFigure(Model& m, Doll::Pose pose)
{
    const Doll doll{.coat = 0x30b8d8,
        .trousers = 0xc8a060,
        .shoes = 0xe85848,
        .shortSleeves = true,
        .shortTrousers = true,
        .girth = 0.94f,
        .skin = 0xffd0ac,
        .hair = 0xc8582c,
        .eyes = 0x8a5c28,
        .nose = 2.3f,
        .brows = 1.4f,
        .lashes = true,
        .freckles = true,
        .pose = pose};
    // The rucksack is behind her back at z = -22 and is turned to face backwards. It is left out
    // of a bust, like the surfer's board.
    if (!pose.armless) m.placed({3, 18, -22}, 0.62f, 180, [&] { walkingRucksack(m); });
    doll.buildLimbs(m);
    doll.buildTorso(m);
    paintBlossoms(m, Tint::white);
    // The straps of the camera are painted on the torso, so they come before the camera itself.
    m.paint(withMirrorImage(Shape::line({7, 40}, {8, 56}, 1.8f)), rubber.rgb);
    photoCamera(m, {0, 30, 18});
    doll.buildHead(m);
    Doll::onHead(m, [&] {
        doll.shortHair(m);
        m.mirrored([&] {
            wisp(m, {-1, 18, 15}, {21, 8, 11}, 7, bright(doll.hair));
            // Each plait is a string of four shrinking balls, from 5.4 down to 3.9. The last is
            // teal, as a ribbon, and the wisp of hair below it is the loose end.
            for (int i = 0; i < 4; ++i)
                m.ball({22 + 2.2f * i, -7 - 5.0f * i, -1}, 5.4f - 0.5f * i, bright(i == 3 ? Tint::teal : doll.hair));
            wisp(m, {28.5f, -23, -1}, {32, -33, -1}, 6, bright(doll.hair));
        });
    });
    Doll::wearing(m, [&] { sunHat(m); });
    doll.holding(m, 1.1f, 8, [&] { foldedMap(m); });
}

// The builders are found by type, so the order of the entries is free. A new hero needs an entry
// here, or nothing is built for it.
constexpr std::pair<HeroType, void (*)(Model&, Doll::Pose)> heroFigures[] = {
    {HeroType::Mayor, &mayorFigure},
    {HeroType::Doctor, &doctorFigure},
    {HeroType::Builder, &builderFigure},
    {HeroType::Farmer, &farmerFigure},
    {HeroType::Police, &policeFigure},
    {HeroType::TaxiDriver, &taxiDriverFigure},
    {HeroType::Fireman, &firemanFigure},
    {HeroType::Designer, &designerFigure},
    {HeroType::HawaiianGirl, &hawaiianFigure},
    {HeroType::Captain, &captainFigure},
    {HeroType::Surfer, &surferFigure},
    {HeroType::Tourist, &touristFigure},
};

void posedHero(Model& m, HeroType type, Doll::Pose pose)
{
    // The loop does not stop at a match, so a type must be listed just once, or its figures would
    // be built on top of each other.
    for (const auto& [whose, build] : heroFigures)
        if (whose == type) build(m, pose);
}
}

void heroFigure(Model& m, HeroType type, Mood mood)
{
    // The mood is the first field of Pose, and the others keep their defaults.
    posedHero(m, type, {mood});
}

void heroBust(Model& m, HeroType type, Mood mood)
{
    // Everything below height 42 is cut away, since the normal points down. The whole hero is
    // still built first, so a change to the legs or the belt does not show here, while one to the
    // collar does.
    m.clipped({0, 42, 0}, {0, -1, 0}, [&] { posedHero(m, type, {.mood = mood, .armless = true}); });
}

void hero(Model& m, HeroType type)
{
    // The piece on the board is the happy figure, 6% larger and turned by 36 degrees.
    m.placed({}, 1.06f, 36, [&] { heroFigure(m, type, Mood::Happy); });
}

}
