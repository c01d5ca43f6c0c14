/*
 * Looks up pictures for board items and checks what comes back for levels, market offers and
 * sub-items. The fixture fills a small group by code and registers it under "pears", and the first
 * tests query the rendering component with items of that group, inside and outside its levels.
 * Further tests drive the sprite viewer and the outline helper directly on hand-made pictures. The
 * last test needs a logged-in game, because it walks the real item list against the real pictures.
 */
#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "engine/input/collider.h"
#include "kit/play_test.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/spare/sprite_collider_config_helper.h"

namespace quarrytide {

namespace {
Own<Picture> namedSquare(const char* name)
{
    return Picture::of(name, Pixels(100, 100, 0xffffffff));
}

class ItemSprites : public GameTest {
public:
    ItemSprites()
    {
        // The gaps are deliberate: the first market entry is empty, so level 0 has to borrow its
        // usual picture, and only level 1 has a sub-item picture, at index 0.
        Template::add("Pears", [](Ref<SceneObject> root) {
            const auto config = root->addComponent<MergeItemGroupConfig>();
            config->levelSpritesParameters = {{namedSquare("small")}, {namedSquare("large")}};
            config->marketSprites = {{}, {namedSquare("offer")}};
            config->subItemSprites = {{1, {namedSquare("growing")}}};
        });
        rendering->itemGroups.dictionary.set("pears", Template("Pears"));
    }
    static MergeItem pear(int level) { return {.level = level, .groupId = "pears"}; }

    // This initializer runs before the constructor's body, which already needs the component to
    // register the group.
    Ref<AllMergeItemsRendering> rendering = SceneObject::create("Items")->addComponent<AllMergeItemsRendering>();
};
}

TEST_F(ItemSprites, FallBackToTheLastLevelAndFromTheMarketToTheUsualPicture)
{
    EXPECT_EQ(rendering->getSpriteForItem(pear(0))->name(), "small");
    // Two levels are given, so level 12 gets the last one.
    EXPECT_EQ(rendering->getSpriteForItem(pear(12))->name(), "large");
    EXPECT_EQ(rendering->getMarketSpriteParametersForItem(pear(0))->sprite->name(), "small");
    EXPECT_EQ(rendering->getMarketSpriteParametersForItem(pear(5))->sprite->name(), "offer");
    EXPECT_EQ(rendering->getSpriteForSubItem(pear(1), 0)->name(), "growing");

    const std::vector<SpritesParameters> three(3), none;
    EXPECT_EQ(SpritesParameters::tryGetParams(2, &three), &three[2]);
    // Outside the list this lookup goes back to the first entry, unlike the level lookup above,
    // and an empty list gives null.
    EXPECT_EQ(SpritesParameters::tryGetParams(7, &three), &three[0]);
    EXPECT_EQ(SpritesParameters::tryGetParams(0, &none), nullptr);
}

TEST_F(ItemSprites, WhatIsMissingIsLoggedAndAnsweredWithNone)
{
    EXPECT_FALSE(rendering->getSpriteForItem(pear(-1)));
    EXPECT_FALSE(rendering->getSpriteForSubItem(pear(1), 1));
    // An unknown group leaves two errors, one for the group and one for the level's parameters.
    EXPECT_FALSE(rendering->getSpriteParametersForItem({.level = 2, .groupId = "plums"}));
    expectError("Can't find sprite for level pears:-1");
    expectError("Can't find sub sprite for level pears:1");
    expectError("Can't find MergeItemGroup plums");
    expectError("Can't find spriteParameters for level plums:2");
}

TEST_F(ItemSprites, AViewerSizesAndPlacesThePictureByItsOwnWidth)
{
    const auto frame = SceneObject::create("Viewer")->addComponent<Widget>();
    frame->setSize(200, 120);
    frame->depth = 4;
    const auto viewer = frame->object()->addComponent<MergeItemSpriteViewer>();
    const SpritesParameters parameters{namedSquare("pear"), 0.8f, {0.5f, 0.4f}};
    viewer->setupSpriteWithParameters(&parameters);
    // Null parameters leave the picture as it was, and the single child shows that no second
    // sprite was made.
    viewer->setupSpriteWithParameters(nullptr);

    EXPECT_EQ(viewer->sprite->picture, parameters.sprite);
    // The frame's width divided by the scale gives 200 / 0.8 = 250. The height follows the square
    // picture and not the frame, whose 120 would give 150.
    EXPECT_EQ(viewer->sprite->width, 250);
    EXPECT_EQ(viewer->sprite->height, 250);
    EXPECT_EQ(viewer->sprite->depth, 5);
    EXPECT_NEAR(viewer->sprite->object()->localPosition().y, 20, 1e-3);
    EXPECT_EQ(frame->object()->childCount(), 1u);
}

TEST_F(ItemSprites, AnOutlineIsSimplifiedOnlyWhileFivePointsRemain)
{
    const auto helper = SceneObject::create("Helper")->addComponent<SpriteColliderConfigHelper>();
    helper->configTarget = SceneObject::create("Target");
    helper->minimalPointDistance = 1;
    // The first two points are 0.5 apart, less than 1, so they merge into their midpoint (0.25, 0)
    // and five points remain.
    helper->setSprite(namedSquare("pear"), {{0, 0}, {0.5f, 0}, {4, 0}, {6, 2}, {4, 4}, {0, 4}});
    helper->simplifyPath();
    EXPECT_EQ(helper->getColliderPath(), (std::vector<Vector2>{{0.25f, 0}, {4, 0}, {6, 2}, {4, 4}, {0, 4}}));

    // The slanted sides are about 2.83 long, so a distance of 3 would merge more points. The path
    // of five is kept and an error is logged.
    helper->minimalPointDistance = 3;
    helper->simplifyPath();
    expectError("Too few points after simplify");
    EXPECT_EQ(helper->getColliderPath().size(), 5u);
}

using GamesItemSprites = PlayTest;

TEST_F(GamesItemSprites, AreThereForEveryItemInTheFrameOfItsFootprint)
{
    logIn();
    const auto rendering = MergeTablesManager::Instance().mergeItemsRendering();
    for (const auto& [key, item] : ItemsList::Instance().items()) {
        // A size of {1, 0} sums to 1 and asks for 300 by 300; a sum of two or more asks for 400 by
        // 500.
        const int extraCells = item->size.width + item->size.height;
        const Vector2 frame = extraCells == 0 ? Vector2{200, 250}
            : extraCells == 1                 ? Vector2{300, 300}
                                              : Vector2{400, 500};
        EXPECT_EQ(rendering->getBoardSpriteForItem(*item)->size(), frame) << key;
        EXPECT_EQ(rendering->getSpriteForItem(*item)->aspect(), 1) << key;
    }
    EXPECT_TRUE(rendering->getSpriteForSubItem(*ItemListBuilder::getItem("wheat-crops-tutorial", 3), 0));
}

}
