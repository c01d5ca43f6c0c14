#include "world/art/kit/doll.h"

namespace quarrytide::toy {

namespace {
Shape mouthOf(Mood mood)
{
    switch (mood) {
    case Mood::Happy:
        return Shape::disc({0, -3.5f}, 6) - Shape::box({-8, -4.5f, 16, 9});
    case Mood::Worried:
        return Shape::disc({0, -10}, 5) - Shape::disc({0, -12.4f}, 5.6f);
    case Mood::Surprised:
        break;
    }
    return Shape::ellipse({-3.2f, -12, 6.4f, 8});
}
}

// The face is tipped up, since the player looks from above.
void Doll::buildHead(Model& m) const
{
    const float browRise = mood == Mood::Surprised ? 2.5f : 0, browSlant = mood == Mood::Worried ? 2.4f : 0.3f;
    m.tilted(headCentre, {1, 0, 0}, -20, [&] {
        m.ball({}, 23, {skin, Grain::Plain, 0, 2, 0.25f}, 0.95f);
        m.paint(mouthOf(mood), 0x9a3428);
        m.mirrored([&] {
            m.paint(Shape::disc({14, -3.5f}, 3.8f), mixed(skin, 0xff6a70, 0.4f));
            m.paint(Shape::ellipse({5.5f, -0.8f, 5.6f, 7.6f + browRise / 2}), Tint::ink);
            m.paint(Shape::disc({7.6f, 4.6f}, 1.2f), Tint::white);
            m.paint(Shape::line({5.5f, 9.5f + browRise + browSlant}, {11.5f, 9 + browRise}, 1.6f), hair);
        });
        m.ball({0, -0.5f, 22.2f}, 2.8f, {mixed(skin, 0xff8060, 0.25f)});
        m.mirrored([&] { m.ball({22.5f, -1, 0}, 4.6f, {skin}); });
        m.ball({0, 4.5f, -4.5f}, 23.4f, {hair}, 0.92f);
    });
}

void Doll::build(Model& m) const
{
    m.mirrored([&] {
        m.egg({8, 3, 4}, {7, 5.5f, 9.5f}, {0x54382c});
        m.drum({7.5f, 4, 0}, 6.4f, 18, {trousers});
        m.limb({13, 47, 0}, hand - Vector3{2, -3, 1}, 5.6f, {coat});
        m.ball(hand, 5.8f, {skin});
    });
    m.rod({0, 18, 0}, {0, 54, 0}, 18, 13, {coat, Grain::Plain, 0, 5});
    for (const float y : {26.0f, 34.0f, 42.0f}) m.ball({0, y, 20 - 0.14f * y}, 2.2f, gold);
    buildHead(m);
}

void Doll::buildBust(Model& m) const
{
    m.clipped({0, 30, 0}, {0, -1, 0}, [&] { m.egg({0, 30, 0}, {27, 27, 19}, {coat}); });
    buildHead(m);
}

void Doll::wearing(Model& m, const Model::Build& build)
{
    m.tilted(headCentre + Vector3{0, 13, -7}, {1, 0, 0}, -30, build);
}

void hardHat(Model& m)
{
    const Stuff shell = lacquer(0xffcc26);
    m.egg({0, 1, 3}, {25, 2.6f, 27}, shell);
    m.clipped({}, {0, -1, 0}, [&] {
        m.ball({}, 21.5f, shell, 0.85f);
        m.egg({}, {7, 21, 23}, shell);
    });
}

}
