/*
 * Checks how the board's views are made, found, layered and released, and what the board tells the
 * player. Cases lay out a board with play and then call the table's renderer or the scene's root
 * directly. Two ideas recur: a view can be found by its content as well as by its place, and its
 * depth is a base for its class less a share that grows with the distance of its point. Misuse by
 * code throws, whereas bad data is logged and survived.
 */
#include "view_test.h"

#include "board/model/map_info.h"
#include "board/view/iso_merge_cell.h"

namespace quarrytide {

using testing::StrEq;
using testing::ThrowsMessage;

using BoardViews = ViewTest;

TEST_F(BoardViews, ALargeItemHasOneViewThatLiesAtTheDepthOfItsMiddle)
{
    play({"aL+", ".++"});

    const View small = viewAt({0, 0}), large = viewAt({1, 0});
    EXPECT_EQ(small->transform()->name(), "CellContent_(12,-10)");
    EXPECT_EQ(panelOf(small), "Panel_TilesZone");
    // Cell {0, 0} is the board's point (12, -10). From the base of 300 go the squares of 100 + x
    // and of 100 + x + y, here 112 and 102, which leaves -22648.
    EXPECT_EQ(small->getItemSavedDepth(), 300 - (112 * 112 + 102 * 102));
    EXPECT_EQ(pictureOf(small).object()->name(), "SimpleItemWidget-wheat-crops-0");

    // The large item covers cell {2, 1}, so the lookup gives its view, and no second view is made
    // there.
    EXPECT_EQ(views().getContentRenderer(Cell{2, 1}.point()), large);
    EXPECT_FALSE(views().createCellContentRenderer(cellAt({2, 1}), Cell{2, 1}.point()));
    EXPECT_FALSE(views().createCellContentRenderer(cellAt({0, 1}), Cell{0, 1}.point()));

    // Points lie 2 apart, so the item reaches from (14, -10) to (16, -8) and its middle is (15,
    // -9). That gives 100 + 15 and 100 + 15 - 9.
    const int atMiddle = 300 - (115 * 115 + 106 * 106);
    EXPECT_EQ(large->getItemSavedDepth(), atMiddle);
    large->transferToPanel(ZDepth::FlyingDepth);
    EXPECT_EQ(panelOf(large), "Panel_FlyZone");
    large->transferToPanel(ZDepth::ItemsNormal);
    EXPECT_EQ(large->getItemSavedDepth(), atMiddle);
}

TEST_F(BoardViews, AreFoundByTheirContentAndByWhereTheyStand)
{
    play({"ax"});
    const View view = viewAt({0, 0});
    const auto content = contentAt({0, 0});

    view->flyAndAttach(placeOf({0, 2}));
    // The item has not moved in the table, so this lookup succeeds through the place of the view
    // alone.
    EXPECT_EQ(views().getContentRenderer(Cell{0, 2}.point()), view);
    EXPECT_EQ(views().getContentRenderer(Cell{0, 0}.point()), view); // The board still has the item there.
    EXPECT_FALSE(views().getContentRenderer(Cell{3, 3}.point()));
    EXPECT_FALSE(views().getContentRenderer(MergePoint(999, 999)));

    const Guid firstId = content->id;
    // Gives the content a new id, and the lookup by content has to follow the change.
    views().updateContentId(content);
    const Guid secondId = content->id;
    EXPECT_NE(secondId, firstId);
    EXPECT_EQ(views().getContentRenderer(content), view);

    views().releaseContentRenderer(content);
    EXPECT_FALSE(views().getContentRenderer(content));
    // The release ends the link between the content and the view, but does not destroy the view.
    EXPECT_TRUE(view);
    views().updateContentId(content);
    // Content without a registered view keeps its id.
    EXPECT_EQ(content->id, secondId);
}

TEST_F(BoardViews, ShowNothingUnderFogUntilThePictureIsShown)
{
    play({"a"});
    // Cell {5, 0} lies beyond the row laid out above, in the fog.
    const View fogged = viewAt({5, 0});
    fogged->activeCellItemPlayAnimation(MergeItemAnimationType::RechargeAuraFull);
    EXPECT_EQ(panelOf(fogged), "Panel_UnderCloudZone");
    // There is no sprite at all yet, rather than a hidden one, so pictureOf is not used before
    // ShowItem.
    EXPECT_FALSE(fogged->transform()->componentInChildren<Sprite>());
    EXPECT_FALSE(effectOn(fogged, "RechargeAuraFull"));

    fogged->activeCellItemPlayAnimation(MergeItemAnimationType::ShowItem);
    EXPECT_TRUE(pictureOf(fogged).object()->active());
    EXPECT_TRUE(pictureOf(fogged).sprite->grey);

    // In the open, a hidden picture takes nothing with it.
    const View open = viewAt({0, 0});
    open->activeCellItemPlayAnimation(MergeItemAnimationType::RechargeAuraFull);
    open->activeCellItemPlayAnimation(MergeItemAnimationType::HideItem);
    EXPECT_FALSE(pictureOf(open).object()->active());
    EXPECT_TRUE(effectOn(open, "RechargeAuraFull"));
}

TEST_F(BoardViews, BlockedItemsGetFewerHooks)
{
    const auto cell = make<MergeCell>();
    cell->setContent(make<MergeCellContent>());
    using enum BlockingLayerType;
    // Of these layers only BlockedNonVisible stops the core hooks, while the other hooks pass for
    // None and Bubble alone.
    for (const auto& [layer, core, others] : {std::tuple{None, true, true}, {Bubble, true, true},
             {BlockedVisible, true, false}, {LockedExtraIsland, true, false}, {BlockedNonVisible, false, false}}) {
        cell->content()->blockingLayers = layer;
        EXPECT_EQ(TableContentRenderer::canInitCoreFeature(cell), core);
        EXPECT_EQ(TableContentRenderer::canInitOtherFeature(cell), others);
    }
}

TEST_F(BoardViews, MisuseThrowsAndBadDataIsLogged)
{
    play({"a"});
    // Each call is wrapped so that it runs inside the matcher, which wants a logic_error with
    // exactly this text.
    const std::pair<std::function<void()>, const char*> misuses[] = {
        {[] { views().registerPointer(CellPointerType::Hero, {}); }, "Register null pointer prefab Hero"},
        {[] { views().getPointerPrefab(CellPointerType::Bubble); }, "Non register pointer Bubble"},
        {[] { views().registerOverlayRenderer(MergeOverlayType::CellItem, {}); },
            "Register renderer duplication CellItem"},
        {[] { viewAt({0, 0})->getOrCreateOverlay(MergeOverlayType::Energy); }, "Non register renderer Energy"},
        {[] { views().createCellContentRenderer(MergePoint(99, 99)); }, "Cell is missing (99 99)"},
    };
    for (const auto& [misuse, message] : misuses) EXPECT_THAT(misuse, ThrowsMessage<std::logic_error>(StrEq(message)));

    // From here on the calls return and leave a line in the log. A point without a tile falls back
    // on its own numbers: (99, 97) becomes (99, 0, 97).
    EXPECT_EQ(views().getDragCoordinates({99, 97}).isoCellCoordinates, Vector3(99, 0, 97));
    const auto tile = views().getIsoMergeCell({12, -10});
    views().addIsoMergeCell({12, -10}, views().getIsoMergeCell({14, -10}));
    // The first tile registered for a point stays; the later one is turned away.
    EXPECT_EQ(views().getIsoMergeCell({12, -10}), tile);
    TableCloudInfo nowhere;
    nowhere.cloudId = "Nowhere";
    EXPECT_FALSE(views().createCloudRenderer(nowhere));
    EXPECT_FALSE(viewAt({0, 0})->getOrCreateOverlay(MergeOverlayType::None));
    viewAt({0, 0})->destroyOverlay(MergeOverlayType::Bubble);

    for (const char* line :
        {"Can't find cell coordinates (99 97)", "Duplicate point: (12 -10), (14 -10)_Tile, (12 -10)_Tile",
            "CreateCloudRenderer - Not found cloud widget: Nowhere", "Try get None overlay",
            "Try destroy non existing overlay Bubble"}) {
        EXPECT_TRUE(log.has(line)) << line;
        expectError(line);
    }
}

TEST_F(BoardViews, DepthFallsTowardsTheBackAndEachClassHasItsZone)
{
    play({"a"});
    const auto root = only<IsoMergeBasicAnimation>();
    // 300 less the squares of 102 and 106, that is of 100 + 2 and 100 + 2 + 4.
    EXPECT_EQ(root->getBaseDepth(ZDepth::ItemsNormal, {2, 4}), -21340);
    // The value 8 gets a flat 0, without the share of the point.
    EXPECT_EQ(root->getBaseDepth(static_cast<ZDepth>(8), {2, 4}), 0);

    using enum ZDepth;
    for (const auto& [depth, base, zone, zoneDepth] :
        {std::tuple{ItemsNormal, 300, "Panel_TilesZone", 2}, {FlyingDepth, 500, "Panel_FlyZone", 3},
            {DraggingDepth, 1000, "Panel_DragZone", 6}, {PreDestroy, 10, "Panel_TilesZone", 2},
            {BelowNormal, 100, "Panel_TilesZone", 2}, {UIDepth, 30000, "Panel_UIZone", 7},
            {UIDepthPointers, 40000, "Panel_UIZone", 7}, {UnderClouds, 150, "Panel_UnderCloudZone", 1}}) {
        // At point (0, 0) the share is 100 squared twice, hence the 20000. Several classes use one
        // zone, and then only their bases keep them apart.
        EXPECT_EQ(root->getBaseDepth(depth, {}), base - 20000);
        EXPECT_EQ(root->getPanel(depth)->name(), zone);
        EXPECT_EQ(root->getPanel(depth)->component<Panel>()->depth, zoneDepth);
    }
}

TEST_F(BoardViews, TellThePlayerOneThingAtATime)
{
    play({"a"});
    runner().renderingApi()->showNotEnoughSpace(0);
    // Comes in the same frame as the message before it, which must not be replaced or joined.
    runner().renderingApi()->showMessage("Something else", 0);
    step(2);
    EXPECT_TRUE(shows("Not enough space!"));
    EXPECT_FALSE(shows("Something else"));
    EXPECT_TRUE(log.has("VibrationType - Warning"));
}

TEST_F(BoardViews, TheIdleHintWaitsForThirtySecondsWithoutAMove)
{
    legend['F'] = {"wheat-crops:3", [](MergeCellContent& field) { field.remainingItems = 1; }};
    play({"F"});
    const auto root = only<IsoMergeBasicAnimation>();
    const auto isHinting = [] { return !findAll("TutorialArrow").empty(); };

    // A move stops the clock: the 20 seconds before it and the 40 during it bring no hint, though
    // together they are 60.
    root->onMoveEnd();
    wait(20);
    root->onMoveStart();
    wait(40);
    EXPECT_FALSE(isHinting());

    // Counting starts again from zero. Had the earlier 20 seconds been kept, the hint would be
    // there after 10 more; instead there is none at 29 and one by 31.
    root->onMoveEnd();
    wait(29);
    EXPECT_FALSE(isHinting());
    wait(2);
    EXPECT_TRUE(isHinting());
}

}
