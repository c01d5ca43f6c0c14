/*
 * Builds three pictures as toy models: a tilted bell with a bow, and a boat and a lighthouse that
 * share the same round patch of sea.
 */
#include "world/art/hud/message_art.h"

#include "engine/draw/model.h"
#include "world/art/island/landmarks.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/props.h"

namespace quarrytide {

namespace {
void addPatchOfSea(Model& m, float radius)
{
    m.drum({}, radius, 2, {0x44d2d8});
    // The paler disc is narrower but one unit higher, so the darker one shows only as a rim around
    // it.
    m.drum({}, radius * 0.82f, 3, {0x9cf0dc});
}
}

Own<Picture> MessageArt::bell()
{
    return ModelPictures::icon("Message bell", [](Model& m) {
        m.tilted({0, 24, 0}, {1, 0, -1}, -28, [&] {
            m.ball({0, -4, 0}, 9, toy::iron);
            m.lathe({}, {{38, 0}, {36, 6}, {28, 18}, {25, 40}, {21, 54}, {12, 63}, {0, 66}}, toy::gold);
            m.ring({0, 2, 0}, {0, 1, 0}, 37, 4, toy::gold);
        });
        // The bow stays outside the tilted block, so it faces the player and doesn't lean with the
        // bell.
        toy::facingPlayer(m, {-14, 78, -14}, 1, [&] { toy::bow(m, {0, 8, 0}, 52, toy::Tint::red); });
    });
}

Own<Picture> MessageArt::boat()
{
    return ModelPictures::icon("Message boat", [](Model& m) {
        addPatchOfSea(m, 78);
        Landmarks::sailingBoat(m, toy::Tint::red, 1);
    });
}

Own<Picture> MessageArt::lighthouse()
{
    return ModelPictures::icon("Message lighthouse", [](Model& m) {
        addPatchOfSea(m, 104);
        m.drum({}, 68, 8, {0x8ccf4c});
        // The island is 8 high, so the lighthouse starts at 8 to stand on its top.
        m.placed({0, 8, 0}, 0.9f, 0, [&] { Landmarks::lighthouse(m, toy::Tint::red, 0); });
    });
}

}
