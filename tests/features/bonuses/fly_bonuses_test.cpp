/*
 * Checks how flying bonus balloons are launched, drift, pause and pay out. A move on the board,
 * real or reported through makeAMove, lets the controllers launch; flying then lists what is in
 * the air, and pauseOf tells how long it is until the next launch. Because a balloon's own path
 * may lie out of view, tapOn first sets it at a fixed place on the screen. Results are read from
 * the board, the parcel, the crystals and the logged actions. The tests of OnBothIslands run once
 * on each of two scenes.
 */
#include "board/game/i_fly_bonus_controller.h"
#include "board/model/merge_table.h"
#include "engine/input/collider.h"
#include "engine/ui/sprite.h"
#include "features/bonuses/bonus_test.h"
#include "features/delivery/object_delivery_renderer.h"
#include "features/extra_object/extra_object_bonus_pop_up.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "features/records/objects_delivery.h"
#include "features/video_bonus/fly_rv_bonus_piece.h"
#include "features/video_bonus/fly_rv_bonus_pop_up.h"
#include "world/composition/merge_worlds_manager.h"
#include "world/composition/second_level_scene.h"
#include "world/iso/isometric.h"

#include <set>

namespace quarrytide {

namespace {

using enum FlyBonusType;

struct FlyingBonuses : BonusTest {
    FlyingBonuses()
    {
        legend['4'] = {"farmer-hero:4"}; // As an extra object it would cost 90 crystals, which is too little.
        legend['3'] = {"farmer-hero:3"};
        legend['5'] = {"farmer-hero:5"}; // It costs 200.
    }

    static IFlyBonusController& controller(FlyBonusType type) { return *runner().getFlyBonusController(type); }
    static std::vector<Ref<FlyBonusRenderer>> flying(FlyBonusType type) { return controller(type).activeRenderers(); }
    // Gives the milliseconds from now to the next launch, so half a minute reads as 30000. The
    // value turns negative once that time has passed.
    static int64_t pauseOf(FlyBonusType type)
    {
        return controller(type).nextLaunchTime().timeSince(BackendTime::Now());
    }
    // Reports a deselected cell as the move, which gives the controllers their occasion to launch
    // without dragging any item.
    static void makeAMove() { runner().mergeMechanics->onMoveMade(MergeMoveResult(MoveType::CellDeselected)); }
    static std::vector<std::string> parcelItems()
    {
        const auto parcel = only<ObjectDeliveryWidget>();
        // With no parcel on the scene the result is an empty list, so callers can compare it
        // without a null check.
        return parcel ? parcel->associatedRenderer->objectDelivery->deliveryItems : std::vector<std::string>();
    }

    // Every second is cut into ten steps of 0.1, so the flight advances in small pieces: 71
    // seconds are 710 steps.
    void flyFor(int seconds) { step(10 * seconds, 0.1); }

    // The object is put in the middle of the screen, and flies on from there.
    static void bringIntoView(Ref<FlyBonusRenderer> object, Vector2 viewportPoint = {0.5f, 0.6f})
    {
        object->stopSelfMovement();
        // The point is given in fractions of the view and converted through the camera, so it
        // holds wherever the camera looks.
        object->setPosition(runner().userInput->getDragCoordinatesByCamPoint(viewportPoint).isoCellCoordinates);
        object->resumeSelfMovement();
    }
    void tapOn(Ref<FlyBonusRenderer> object)
    {
        bringIntoView(object, {0.65f, 0.85f}); // No pointer stands there, which would be drawn on top and take the tap.
        // A step passes between the move and the reading of the widget's place, so the tap aims at
        // where the balloon is now.
        step();
        tap(Spot(object->itemWidget->object()).point);
        wait(1.5);
    }

    // Tells whether a sprite shows anything at a world point. The point is taken into the sprite's
    // own space and counted from the corner of its rectangle; outside it, or without a picture,
    // nothing is painted.
    static bool isPainted(const Sprite& sprite, Vector2 worldPoint)
    {
        const Rect frame = sprite.rect();
        const Vector2 point = Vector2(sprite.object()->toLocal(worldPoint)) - Vector2{frame.x, frame.y};
        if (!sprite.picture || !Rect{0, 0, frame.width, frame.height}.contains(point)) return false;
        const Pixels pixels = sprite.picture->pixels(sprite.width, sprite.height);
        // Pixel rows run against the y axis, hence the flip: with a height of 100, a y of 30.7
        // reads row 69. Pixels with an alpha of 0.1 or less count as unpainted.
        return pixels.color(static_cast<int>(point.x), pixels.height - 1 - static_cast<int>(point.y)).a > 0.1f;
    }
    // Samples the balloon on a grid of 20 by 30 points, 20 units apart, and compares where it
    // shows with where it takes touches. The shine is left out, as it is not meant to be touched.
    static void expectTouchAreaAsPainted(const FlyBonusWidget& balloon)
    {
        int painted = 0, touchable = 0, both = 0;
        for (float y = -450; y < 150; y += 20)
            for (float x = -200; x < 200; x += 20) {
                const Vector2 point = balloon.object()->toWorld(Vector2{x, y});
                const bool isTouchable = balloon.collider->covers(point);
                const bool shows = std::ranges::any_of(balloon.object()->componentsInChildren<Sprite>(),
                    [&](const auto& sprite) { return sprite != balloon.flyBonusShine && isPainted(*sprite, point); });
                painted += shows, touchable += isTouchable, both += shows && isTouchable;
            }
        // Both limits are strict, so a balloon that shows nowhere fails as well. With 200 painted
        // and 220 touchable points, more than 180 must be both.
        EXPECT_GT(both, painted * 0.9);
        EXPECT_GT(both, touchable * 0.8);
    }
};

// The parameter picks the island: false stays where the game starts, true travels on to
// SecondLevelScene.
struct OnBothIslands : FlyingBonuses, testing::WithParamInterface<bool> {
    void arrive()
    {
        playAt(30, {"."});
        if (GetParam()) travelTo<SecondLevelScene>();
        later(30); // The balloons' pause after a trip.
        Ads::current().available = true;
        wait(1);
    }
};

}

TEST_F(FlyingBonuses, BeginWithTheFirstMoveAtTheirLevels)
{
    struct Case {
        int level;
        bool free, video;
    };
    // The rows stand on both sides of each threshold: free balloons begin between levels 3 and 4,
    // the video balloon between 6 and 7.
    for (const Case row : {Case{3, false, false}, {4, true, false}, {6, true, false}, {7, true, true}}) {
        playAt(row.level, {"a."});
        EXPECT_TRUE(flying(FlyBonus).empty());

        // The item goes to the next cell and back, so the launch is caused by real drags here and
        // not by makeAMove.
        dragCell(first, {1, 0});
        dragCell({1, 0}, first);

        EXPECT_EQ(controller(FlyBonus).isFlyBonusLaunched().value(), row.free) << row.level;
        EXPECT_EQ(flying(FlyBonus).size() >= 3 && flying(FlyBonus).size() <= 6, row.free) << row.level;
        EXPECT_EQ(flying(FlyRvBonus).size(), row.video ? 1u : 0u) << row.level;
        killGame();
    }
}

TEST_F(FlyingBonuses, DriftOverTheIslandAndComeAgainHalfAMinuteLater)
{
    playAt(7, {"."});
    makeAMove();
    const auto balloons = flying(FlyBonus);
    // The first balloon starts on a circle of radius 7 around this point, and the others must keep
    // at least 7 away from it.
    EXPECT_NEAR((balloons.front()->currentPosition() - Vector3{15.5f, 0, 90}).length(), 7, 0.01);
    for (size_t i = 1; i < balloons.size(); ++i)
        EXPECT_GE((balloons[i]->currentPosition() - balloons.front()->currentPosition()).length(), 7);

    flyFor(71);
    // The video balloon starts at z 70 and loses 1.1 a second, which makes -7 after 70 seconds.
    // The tolerance covers the one second more that was flown.
    EXPECT_NEAR(flying(FlyRvBonus).front()->currentPosition().z, 70 - 1.1 * 70, 1.2);
    flyFor(12);
    lookAt({2, 2});
    controller(FlyBonus).createHintArrow();
    wait(1);
    screenshot("island");
    EXPECT_EQ(runner().mergeMechanics->otherActiveArrowCount(), std::ssize(balloons));

    // Flying second by second stops the loop within a second of the last balloon's end, so the
    // pause below is measured almost from its start. The limit of 120 keeps a balloon that never
    // leaves from hanging the test.
    for (int second = 0; second < 120 && !flying(FlyBonus).empty(); ++second) flyFor(1);
    ASSERT_TRUE(flying(FlyBonus).empty());
    EXPECT_NEAR(pauseOf(FlyBonus), 30'000, 1000);
    EXPECT_TRUE(flying(FlyRvBonus).empty());
    EXPECT_EQ(runner().mergeMechanics->otherActiveArrowCount(), 0);
    // Up to one second of the pause may be gone already, so 28 more stay below 30, and the next
    // two reach it.
    flyFor(28);
    makeAMove();
    EXPECT_TRUE(flying(FlyBonus).empty());
    flyFor(2);
    makeAMove();
    EXPECT_FALSE(flying(FlyBonus).empty());
    EXPECT_EQ(findAll("FlyBonusIsoNode").size(), flying(FlyBonus).size() + 1);
}

TEST_F(FlyingBonuses, StandStillWhileTheSceneIsBusyOrAFingerHoldsThem)
{
    playAt(7, {"."});
    // The balloons are launched while this block is held, so they exist but must not move until it
    // is unlocked.
    const auto busy = scene()->block(scene()->context, "Test");
    makeAMove();
    const auto balloon = flying(FlyRvBonus).front();
    flyFor(5);
    EXPECT_EQ(balloon->currentPosition().z, 70);
    busy.unlock();
    flyFor(5);
    // Five free seconds at 1.1 bring z from 70 to about 64.5.
    EXPECT_LT(balloon->currentPosition().z, 66);

    bringIntoView(balloon);
    step();
    press(Spot(balloon->itemWidget->object()).point);
    moveTo(Vector2{600, 400}, 10);
    const Vector3 held = balloon->currentPosition();
    wait(2);
    EXPECT_EQ(balloon->currentPosition(), held);
    letGo();
    flyFor(10);
    // Ten seconds after the release it is 11 lower than where it was held, so the time under the
    // finger isn't made up for. Sideways it may sway a little.
    EXPECT_NEAR(balloon->currentPosition().z, held.z - 11, 0.5);
    EXPECT_NEAR(balloon->currentPosition().x, held.x, 0.61);
    // A press that drags the balloon is no tap and opens nothing.
    EXPECT_FALSE(only<FlyRvBonusPopUp>());

    flyFor(60);
    EXPECT_TRUE(flying(FlyRvBonus).empty()); // Its flight was refused at first, and still has its end.
}

TEST_F(FlyingBonuses, LaunchAgainHalfAMinuteAfterATripThatLeftThemBehind)
{
    // The upper merge makes a fourth 5 beside the three in the middle row. The lowest row is saved
    // for the merge after the trips.
    playAt(30, {"444..", ".....", "555..", ".....", "444.."});
    dragCell(first, {1, 0});
    // Takes the loading method as a member pointer, so both directions share the same checks. The
    // old scene must be gone before the wait for the new one, or the move would go to the game
    // that is being left.
    const auto travel = [this](auto load) {
        const Ref<GameScene> from = scene();
        (MergeWorldsManager::Instance().*load)();
        ASSERT_TRUE(waitUntil([&] { return !from; }) && waitForScene());
        makeAMove();
        EXPECT_TRUE(flying(FlyBonus).empty() && flying(FlyRvBonus).empty());
    };
    travel(&MergeWorldsManager::secondWorldLoad);
    travel(&MergeWorldsManager::mainWorldLoad);

    // Both arrivals began a pause; once it is over, a single merge launches all three kinds.
    later(30);
    dragCell({0, 4}, {1, 4});

    for (const FlyBonusType type : {FlyBonus, FlyRvBonus, ExtraObject})
        EXPECT_FALSE(flying(type).empty()) << enumName(type);
}

TEST_F(FlyingBonuses, ABalloonThatIsTappedOnAFullBoardIsGone)
{
    playAt(4, Grid(5, "xxxxx"));
    makeAMove();
    const size_t count = flying(FlyBonus).size();

    // With no free cell the balloon is spent all the same, and the 25 items stay as they were.
    tapOn(flying(FlyBonus).front());

    EXPECT_EQ(flying(FlyBonus).size(), count - 1);
    EXPECT_EQ(countOf('x'), 25);
}

TEST_P(OnBothIslands, EachFreeBalloonDropsAnIngredient)
{
    arrive();
    makeAMove();
    const int free = freeCells(), count = static_cast<int>(flying(FlyBonus).size());

    // The loop runs over a copy of the list, so balloons that vanish under the taps don't disturb
    // it.
    for (const auto& balloon : flying(FlyBonus)) tapOn(balloon);

    EXPECT_EQ(freeCells(), free - count);
    EXPECT_EQ(runner().mergeMechanics->lastMove.value().moveType, MoveType::FlyBonusProduceItems);
    EXPECT_FALSE(controller(FlyBonus).isFlyBonusLaunched().value());
    // Collecting them all earns a pause of five minutes, while balloons that fly away come back
    // after half a minute.
    EXPECT_NEAR(pauseOf(FlyBonus), 300'000, 2000);
    EXPECT_FALSE(find("FlyBonus"));
}

TEST_P(OnBothIslands, AWatchedVideoBringsTheChosenRewardInAParcel)
{
    arrive();
    makeAMove();
    const auto balloon = flying(FlyRvBonus).front();
    // Held in a local, because the balloon is gone when the parcel is compared with its last
    // reward.
    const auto rewards = balloon->extraObject->flyRvBonusItems;
    std::set<std::string> kinds;
    for (const auto& reward : rewards) {
        kinds.insert(reward.mergeItemSerializationId);
        EXPECT_EQ(reward.amount, reward.item()->groupId.ends_with("-hero") ? 2 : 1);
    }
    EXPECT_EQ(kinds.size(), rewards.size());
    ASSERT_GE(
        rewards.size(), GetParam() ? 3u : 2u); // The mayor, who is still missing, has no piece of the offered level.

    tapOn(balloon);
    screenshot("choice");
    pressAndWait(Vector2{430, 975}); // The balloon at the window's corner belongs to it.
    pressAndWait("CloseButton");
    // A video that isn't watched to its end closes the window, gives nothing and leaves the
    // balloon in the air for another try.
    Ads::current().watched = false;
    tapOn(balloon);
    pressAndWait("Video");
    EXPECT_FALSE(only<FlyRvBonusPopUp>());
    EXPECT_TRUE(parcelItems().empty());
    ASSERT_TRUE(balloon);

    Ads::current().watched = true;
    tapOn(balloon);
    // The last button belongs to the last reward, which the parcel is compared with below.
    pressAndWait(findAll("Video").back());
    wait(2);

    EXPECT_EQ(parcelItems(), std::vector(rewards.back().amount, rewards.back().mergeItemSerializationId));
    EXPECT_FALSE(balloon);
    EXPECT_FALSE(only<FlyRvBonusPopUp>());
    EXPECT_NEAR(pauseOf(FlyRvBonus), 600'000, 7000);
    // The three clicks are the three taps on the balloon; presses on the video buttons add none.
    EXPECT_EQ(actionsOf("FlyRvObject Action"), "Appear BuyOutClick BuyOutClick BuyOutClick BuyOutFinishedRvBonus");
}

TEST_P(OnBothIslands, AnExtraObjectIsSoldForCrystals)
{
    arrive();
    const auto key = GetParam() ? "monkey-animal-factory:6" : "farmer-hero:5";
    Cell last;
    // Four of a kind are put down because the controller offers an extra object from the fourth
    // on.
    for (int i = 0; i < 4; ++i) last = put(key);
    ASSERT_TRUE(controller(ExtraObject).recalculateExtraObject(contentAt(last), last.point()));
    const auto balloon = flying(ExtraObject).front();

    tapOn(balloon);
    screenshot("offer");
    pressAndWait("CloseButton");
    EXPECT_EQ(crystals(), 1000);
    tapOn(balloon);
    pressAndWait(only<ExtraObjectBonusPopUp>()->crystalsButton->object());

    const MergeMoveResult move = runner().mergeMechanics->lastMove.value();
    ASSERT_EQ(move.moveType, MoveType::ExtraObjectProduceItems);
    EXPECT_EQ(move.newItemsProduced.front()->content()->item->serializeId(), key);
    EXPECT_EQ(crystals(), 800);
    EXPECT_FALSE(balloon);
    // Closing the window is logged as a failed purchase, and the second tap starts a new one that
    // ends with the crystals paid.
    EXPECT_EQ(actionsOf("ExtraObject Action"), "Appear BuyOutClick BuyOutFailed BuyOutClick BuyOutFinishedCrystals");
    EXPECT_TRUE(controller(ExtraObject).recalculateExtraObject(contentAt(last), last.point())); // There is no pause.
}

INSTANTIATE_TEST_SUITE_P(FlyingBonuses, OnBothIslands, testing::Bool(),
    [](const auto& isSecond) { return isSecond.param ? "Second" : "Main"; });

TEST_F(FlyingBonuses, TheFourthOfADearKindLaunchesAnExtraObjectInPlaceOfABubble)
{
    // Two 5s lie ready. The first merge makes the third, which is not enough, and the second makes
    // the fourth.
    playAt(30, {"444.5", "....5", "444..", ".....", "444.."});
    dragCell(first, {1, 0});
    EXPECT_TRUE(flying(ExtraObject).empty());

    dragCell({0, 2}, {1, 2});
    ASSERT_EQ(flying(ExtraObject).size(), 1u);
    // Two merges were made, yet the counter stands at 1.
    EXPECT_EQ(runner().table->mergesSinceLastBubble, 1);
    wait(1);
    screenshot("launched");

    dragCell({0, 4}, {1, 4});
    EXPECT_EQ(countOf('5'), 5);
    // A fifth 5 launches no second balloon while the first one flies.
    EXPECT_EQ(flying(ExtraObject).size(), 1u);
}

TEST_F(FlyingBonuses, AnExtraObjectThatIsBoughtOnAFullBoardComesInAParcel)
{
    playAt(3, {"5555x", "xxxxx", "xxxxx", "xxxxx", "x4444"});
    // Four of these lie on the board too, so it is the price that rules them out.
    EXPECT_FALSE(controller(ExtraObject).recalculateExtraObject(contentAt({4, 4}), {}));
    ASSERT_TRUE(controller(ExtraObject).recalculateExtraObject(contentAt(first), first.point()));

    tapOn(flying(ExtraObject).front());
    pressAndWait(only<ExtraObjectBonusPopUp>()->crystalsButton->object());

    EXPECT_EQ(crystals(), 800);
    EXPECT_THAT(parcelItems(), testing::ElementsAre("farmer-hero:5"));
}

TEST_F(FlyingBonuses, AreEasyToTellApartAndTakeTouchesWhereTheyShow)
{
    playAt(7, {"."});
    makeAMove();
    for (const char* key : {"farmer-hero:6", "cow-animal-factory:6"})
        controller(ExtraObject)
            .launchFlyBonus(
                {}, {.flyBonusType = ExtraObject, .extraObjectItem = ItemListBuilder::getItemBySerializationId(key)});
    const auto api = runner().renderingApi();
    // Sale balloons are built directly, one for each table name, since no move in this test would
    // bring them.
    const auto sale = [&](const char* table) {
        return make<FlyBonusRenderer>(
            api, FlySale, FlySaleType::SuperEnergy, table, api->getPanel(ZDepth::FlyingDepth), nullptr);
    };
    const auto mainSale = sale("main"), secondSale = sale("second");
    wait(1);

    // The sum is taken before each use, so the six objects stand at 0.18, 0.31, 0.44, 0.57, 0.70
    // and 0.83 of the width.
    float x = 0.05f;
    for (const Ref<FlyBonusRenderer>& object : std::vector<Ref<FlyBonusRenderer>>{flying(FlyBonus).front(),
             flying(FlyRvBonus).front(), flying(ExtraObject).front(), flying(ExtraObject).back(), mainSale, secondSale})
        bringIntoView(object, {x += 0.13f, 0.62f});
    wait(0.5);

    screenshot("all");
    for (const auto& balloon : SceneTree::componentsInScenes<FlyBonusWidget>()) expectTouchAreaAsPainted(*balloon);
}

}
