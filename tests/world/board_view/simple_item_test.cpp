/*
 * Drives single item pictures on a running board and checks their size, colour, outline, pulses
 * and effects. A case fills the legend where it needs special items, lays out the board with play,
 * and fetches a view. It then acts on the view or its active overlay and lets frames pass before
 * it reads the sprite, the collider or an effect's object. Times matter throughout, because
 * waiting and measuring both move the game on.
 */
#include "view_test.h"

#include "engine/input/collider.h"
#include "engine/ui/clip.h"
#include "world/art/items/item_pictures.h"
#include "world/iso/board_camera.h"

namespace quarrytide {

class ItemPicture : public ViewTest {
public:
    using enum MergeItemAnimationType;

    // The least and the greatest width that the picture takes within this time.
    std::pair<float, float> swingOf(View view, double seconds)
    {
        // The first frame replaces both start values; with no frames to measure they would come
        // back as they are.
        float least = 100, greatest = 0;
        // A frame is a sixtieth of a second, so 0.95 seconds are 57 frames. The game has moved on
        // when this returns, so calls in a row measure stretches of time that follow on one
        // another.
        for (int frame = 0; frame < seconds * 60; ++frame, step()) {
            least = std::min(least, pictureOf(view).object()->localScale().x);
            greatest = std::max(greatest, pictureOf(view).object()->localScale().x);
        }
        return {least, greatest};
    }
};

TEST_F(ItemPicture, IsAsLargeAsItsFootprint)
{
    play({"a"});
    struct Case {
        MergeSize size;
        RenderSelfMode mode;
        int width, height;
        float x;
    };
    // The size counts cells beyond the first, so {1, 1} is two by two and doubles both measures,
    // unless the mode is PendingContent. An item that is longer in one direction only becomes 300
    // wide, one and a half times a cell, and moves sideways by 50, a quarter of a cell's width,
    // with the sign telling the direction.
    for (const Case& sample : {Case{{0, 0}, RenderSelfMode::None, 200, 250, 0},
             {{1, 1}, RenderSelfMode::None, 400, 500, 0}, {{1, 1}, RenderSelfMode::PendingContent, 200, 250, 0},
             {{1, 0}, RenderSelfMode::None, 300, 300, 50}, {{0, 1}, RenderSelfMode::None, 300, 300, -50}}) {
        SimpleItemWidget& picture = pictureOf(viewAt({0, 0}));
        picture.setWidth(200, sample.size, sample.mode);
        picture.setHeight(250, sample.size, sample.mode);
        EXPECT_EQ(picture.sprite->width, sample.width);
        EXPECT_EQ(picture.sprite->height, sample.height);
        EXPECT_EQ(picture.sprite->object()->localPosition().x, sample.x);
    }
}

TEST_F(ItemPicture, ATapWhereTwoOverlapMeansTheOneInFront)
{
    legend['M'] = {"cow-animal-factory:6"}; // A board holds only one factory of a kind.
    play({"L+...", "++...", "..M+.", "..++."});
    lookAt({2, 2});
    const View front = viewAt({0, 0}), behind = viewAt({2, 2});
    const auto outlineOf = [](View view) { return view->transform()->componentInChildren<PolygonCollider>(); };

    // Climbs from the rear item's origin to the first point inside its outline. The limit of 100
    // ends the loop if there is no such point.
    Vector3 point = behind->transform()->worldPosition();
    while (!outlineOf(behind)->covers(point) && point.y < 100) point.y += 0.05f;
    // Without a shared point the ray would not have to choose between the two.
    ASSERT_TRUE(outlineOf(front)->covers(point));
    const auto camera = BoardCamera::current();
    const auto hits = rayThrough(*camera, camera->worldToScreen(point), BoardCamera::fullSizeColliders());
    ASSERT_EQ(hits.size(), 2u);
    // The hit in front comes last in the list.
    EXPECT_EQ(hits.back().object->componentInParents<CellContentRenderer>(), front);
}

TEST_F(ItemPicture, ATapMeansWhatShowsNow)
{
    legend['s'] = {"strawberry-crops:3"};
    play({"s"});
    const View field = viewAt({0, 0});
    const auto isTouched = [&field] {
        // In the field's own coordinates: outside the outline of its first picture, but inside
        // that of the growing one.
        constexpr Vector2 onTheSignOfAGrowingField{0, 100};
        return field->transform()->componentInChildren<PolygonCollider>()->covers(
            field->transform()->toWorld(onTheSignOfAGrowingField));
    };
    EXPECT_FALSE(isTouched());
    // A new sprite must bring its own outline along, or taps would still be judged by the old
    // picture.
    field->setSprite(ItemPictures::growing(*contentAt({0, 0})->item));
    EXPECT_TRUE(isTouched());
}

TEST_F(ItemPicture, TurnsRedGreyAndPale)
{
    play({"a"});
    const View view = viewAt({0, 0});
    const Sprite& sprite = *pictureOf(view).sprite;

    view->activeCellItemPlayAnimation(ShowSelectedTileError);
    EXPECT_EQ(sprite.color, Color::hex(0xff7f7f));
    view->deselectTile();
    EXPECT_EQ(sprite.color, Color());

    for (const auto& [type, alpha] :
        {std::pair{BlockedItem, 0.75f}, {RemoveModeNoRemoval, 0.5f}, {RemoveModeCanRemove, 1}}) {
        view->activeCellItemPlayAnimation(type);
        // Leaves time for a fade to end before the alpha is read.
        wait(0.25);
        EXPECT_FLOAT_EQ(sprite.finalAlpha(), alpha);
        EXPECT_TRUE(sprite.grey);
    }
    // The grey outlasts the return to full alpha above; it goes when the shader is set back.
    view->changeShader(EffectType::Normal);
    EXPECT_FALSE(sprite.grey);
}

TEST_F(ItemPicture, OnlyAnUnfinishedBuildingStandsOnASiteWhichStaysOpaque)
{
    // The tag decides: the factory marked ConstructionDone gets no child named Site, the other one
    // does.
    legend['F'] = {"chicken-animal-factory:6",
        [](MergeCellContent& factory) { factory.tag = MergeCellContentTag::ConstructionDone; }};
    legend['U'] = {"cow-animal-factory:6", [](MergeCellContent& factory) { factory.tag = MergeCellContentTag::None; }};
    play({"F+U+", "++++"});
    wait(0.25);
    const auto siteOf = [](Cell cell) { return pictureOf(viewAt(cell)).object()->find("Site"); };
    EXPECT_FALSE(siteOf({0, 0}));
    ASSERT_TRUE(siteOf({2, 0}));
    const Sprite& site = *siteOf({2, 0})->component<Sprite>();
    const Sprite& building = *pictureOf(viewAt({2, 0})).sprite;
    // The site hangs below the picture's object, yet the building's half alpha must not reach it.
    EXPECT_FLOAT_EQ(site.finalAlpha(), 1);
    EXPECT_FLOAT_EQ(building.finalAlpha(), 0.5f);
    EXPECT_LT(site.depth, building.depth);
    EXPECT_EQ(site.worldCorners(), building.worldCorners());

    std::vector<Vector2> outline = ItemPictures::colliderPath(site.picture);
    // Brings the picture's path to the collider's units, 100 to one. The outline for taps is thus
    // the site's, not the building's.
    for (Vector2& point : outline) point = point * 100;
    EXPECT_EQ(viewAt({2, 0})->transform()->componentInChildren<PolygonCollider>()->path(), outline);
}

TEST_F(ItemPicture, AHaloEndsBeforeTheNextItem)
{
    play({"Ta"});
    const auto halo = effectOn(viewAt({0, 0}), "ItemShineBack");
    ASSERT_TRUE(halo);
    const auto& player = *halo->component<ClipPlayer>();
    const auto& layer = player.clip()->layers.front();
    // The first key's scale, the player's height and the object's scale give the height shown; the
    // picture's aspect then turns it into a width.
    const float height = layer.keys.front().scale * static_cast<float>(player.height) * halo->localScale().y;
    EXPECT_LT(height * layer.picture->aspect(), 200); // A cell's width.
}

TEST_F(ItemPicture, ATintDarkensOrThinsItAndCanBeTakenOff)
{
    play({"a"});
    const View view = viewAt({0, 0});
    constexpr float dimmed = 180 / 255.0f;
    // The order matters, as each tint replaces the one before: BlockedItem darkens and keeps the
    // alpha, UnderBubble changes the alpha alone, and None must leave no trace of either.
    for (const auto& [tint, color] : {std::pair{MergeItemTint::BlockedItem, Color{dimmed, dimmed, dimmed}},
             {MergeItemTint::UnderBubble, Color{.a = dimmed}}, {MergeItemTint::None, Color()}}) {
        view->activeCellItemOverlay->setTint(tint);
        EXPECT_EQ(pictureOf(view).sprite->color, color);
    }
}

TEST_F(ItemPicture, PulsesDoNotPileUpAndStopInEitherHalf)
{
    play({"axb"});
    const View producer = viewAt({0, 0}), worker = viewAt({2, 0});

    producer->activeCellItemPlayAnimation(CanProduce);
    producer->activeCellItemPlayAnimation(CanProduce);
    // Three stretches in a row: rest for 0.95 seconds, a pulse to 1.08 within the next 2.4, then
    // another second of rest. The second call must neither raise the peak nor put a pulse of its
    // own into the rest.
    EXPECT_EQ(swingOf(producer, 0.95), std::pair(1.0f, 1.0f));
    EXPECT_FLOAT_EQ(swingOf(producer, 2.4).second, 1.08f);
    EXPECT_EQ(swingOf(producer, 1), std::pair(1.0f, 1.0f));

    // Stops the pulse at two different points of its course. The reading after the stop begins at
    // once, so the width has to hold still from that moment, without easing back.
    for (const double runsFor : {0.5, 1.5}) {
        worker->activeCellItemPlayAnimation(ShowWorking);
        const auto [least, greatest] = swingOf(worker, runsFor);
        EXPECT_LT(least, greatest);
        worker->activeCellItemPlayAnimation(StopWorking);
        const auto [low, high] = swingOf(worker, 1);
        EXPECT_EQ(low, high);
    }

    // A refresh in each frame would keep a pulse that starts anew from ever swelling.
    const View coin = viewAt({1, 0});
    coin->currentContent->idleBehaviourInfo.isMaxLevelConsumable = true;
    EXPECT_TRUE(waitUntil(
        [&] {
            coin->refreshOverlays();
            return pictureOf(coin).object()->localScale().x > 1.149f;
        },
        1.5));
}

TEST_F(ItemPicture, ProductionIsAwaitedForAsLongAsItsSquash)
{
    play({"a"});
    const View view = viewAt({0, 0});
    for (const auto type : {SourceProduction, MineProduction, AnimalFactoryProduction}) {
        const Task<> production = view->activeCellItemOverlay->playAnimationAsync(0, type);
        // After 0.3 seconds the picture is stretched to 1.1 of its height, and the task ends about
        // 0.6 later, so it runs for some 0.9 in all.
        wait(0.3);
        EXPECT_EQ(!!effectOn(view, "Dust"), type != AnimalFactoryProduction);
        EXPECT_NEAR(pictureOf(view).object()->localScale().y, 1.1, 0.01);
        EXPECT_THAT(secondsUntil([&] { return production.done(); }), about(0.6));
        wait(0.1);
    }
    // A merge is not awaited: its task is finished on return, even with 5 as the first argument.
    EXPECT_TRUE(view->activeCellItemOverlay->playAnimationAsync(5, JustMerged).done());
}

TEST_F(ItemPicture, AnEffectThatIsPlayedAgainRunsItsWholeTimeInTheSameWidget)
{
    play({"a"});
    const View view = viewAt({0, 0});
    view->activeCellItemPlayAnimation(JustMerged);
    wait(0.3);
    const auto shine = effectOn(view, "JustMergedShine");
    ASSERT_TRUE(shine);

    view->activeCellItemPlayAnimation(JustProduced);
    wait(0.5);
    // This is 0.8 seconds after the first start and 0.5 after the second. An inactive effect comes
    // back as null, so equality also shows that the shine is still running.
    EXPECT_EQ(effectOn(view, "JustMergedShine"), shine);
    EXPECT_FLOAT_EQ(shine->localScale().x, 3);
    wait(0.3);
    // The second run is over 0.8 seconds after its start. A first run of that length, left to
    // itself, would have been over at the check above.
    EXPECT_FALSE(shine->active());
}

TEST_F(ItemPicture, AFieldsAuraFollowsItsRipenessAndItsDepth)
{
    legend['F'] = {"wheat-crops:3"};
    play({"F"});
    const View field = viewAt({0, 0});
    // Two seconds ahead, in milliseconds; the wait of 2.1 seconds below takes the clock past it.
    field->currentContent->lastItemRespawn = BackendTime::Now() + 2000;
    field->refreshOverlays();
    const auto aura = effectOn(field, "RechargeAuraLow");
    ASSERT_TRUE(aura);

    wait(2.1);
    field->refreshOverlays();
    // Effects are looked up by name, so the same object now goes by another one: the low aura
    // becomes the full aura, and no second widget is added.
    EXPECT_EQ(effectOn(field, "RechargeAuraFull"), aura);
    field->startItemDrag();
    // The drag moves the picture to another depth, and the aura has to stay directly in front of
    // it.
    EXPECT_EQ(aura->component<ClipPlayer>()->depth, pictureOf(field).sprite->depth + 1);
}

}
