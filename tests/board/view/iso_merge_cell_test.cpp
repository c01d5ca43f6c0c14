/*
 * Checks whether a board tile reports coordinates from its iso position or, when overridden, from
 * its own position.
 */
#include "board/view/iso_merge_cell.h"

#include "kit/game_test.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {
namespace {

using BoardTile = GameTest;

TEST_F(BoardTile, TakesItsPlaceFromIsoSpaceUnlessItIsOverridden)
{
    const auto object = SceneObject::create("Tile");
    object->addComponent<IsoTransform>()->setPosition({12.5f, 1, -3.5f});
    const auto tile = object->addComponent<IsoMergeCell>();
    step();
    tile->setPosition({2, 4, 0});
    // 12.5 becomes 12, -3.5 becomes -4, and the height 1 moves to the end.
    EXPECT_EQ(tile->coordinates(), MergePoint3(12, -4, 1));

    tile->overrideCoordinates = true;
    EXPECT_EQ(tile->coordinates(), MergePoint3());
    tile->setPosition({2, 4, 0});
    EXPECT_EQ(tile->mergeTableCoordinates(), MergePoint(2, 4));
}

}
}
