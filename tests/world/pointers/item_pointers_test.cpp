/*
 * Puts cards, bubbles and timers over board items and checks what they show, which taps they take
 * and where they stand. The helpers write the cell's content first and then ask its renderer for a
 * pointer, since the pointer reads its state from that content. Tests go on by changing the
 * content, waiting, tapping or dragging, and compare layouts, reported points or the moves that
 * the board recorded. The later groups also move the camera, so that cards meet the HUD, a flying
 * parcel or each other. The last two tests only take screenshots.
 */
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell_content.h"
#include "board/model/merge_item.h"
#include "board/rules/controllers_extensions.h"
#include "board/view/i_rendering_api.h"
#include "board/view/pointer_button_click_handler.h"
#include "engine/input/collider.h"
#include "engine/ui/progress_bar.h"
#include "features/delivery/merge_object_delivery_logic.h"
#include "features/delivery/object_delivery_renderer.h"
#include "kit/board_test.h"
#include "popups/complete_now/complete_now_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "tutorials/widgets/iso_tutorial_arrow.h"
#include "tutorials/widgets/iso_tutorial_pointer_hand.h"
#include "tutorials/widgets/mask_overlay.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/table_content_renderer.h"
#include "world/composition/world_icon_storage.h"
#include "world/hud/hud_places.h"
#include "world/iso/iso_transform.h"
#include "world/iso/merge_user_input.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/composite_progress_bar.h"
#include "world/pointers/factory_pointer.h"
#include "world/pointers/feature_locked_pointer.h"
#include "world/pointers/obstacle_item_base.h"
#include "world/pointers/obstacle_item_pointer.h"
#include "world/pointers/produced_item_pointer.h"
#include "world/pointers/timer_item_pointer.h"
#include "world/pointers/to_remove_item_pointer.h"
#include "world/spare/af_pointer.h"

#include <deque>

namespace quarrytide {
namespace {

using enum TimerPointerLayout;
using testing::ElementsAre;

// The tests put pointers on the items by hand, as the features do.
class ItemPointers : public BoardTest {
protected:
    ItemPointers()
    {
        legend['B'] = {"chicken-animal-factory:3"}; // A building.
        legend['F'] = {"wheat-crops:3"}; // A field.
        legend['O'] = {"wood-source:6"}; // An obstacle of four phases.
    }
    static Ref<CellContentRenderer> viewAt(Cell cell) { return runner().getCellContentRenderer(cell.point()); }

    static constexpr auto unusedType = static_cast<CellPointerType>(99); // No feature registers a template for it.

    // Registers the template before it asks for the pointer. A repeated call for the same cell and
    // type brings back the same pointer, even after it was hidden, so tests may keep their first
    // reference and go on checking it.
    template <class Pointer>
    static Ref<Pointer> pointAt(Cell cell, CellPointerType type)
    {
        Template::add(Pointer::TEMPLATE, &Pointer::layOut);
        runner().tableRenderer()->registerPointer(type, Template(Pointer::TEMPLATE));
        return viewAt(cell)->createOrGetPointer<Pointer>(type, true);
    }
    static Ref<TimerItemPointer> timerAt(Cell cell, int64_t milliseconds, bool withVideo = false)
    {
        // The field holds the moment the wait ends, so 40000 makes a timer of forty seconds. It
        // must be set before the timer reads it from the item.
        contentAt(cell)->lastItemRespawn = BackendTime::BackendNow() + milliseconds;
        const auto timer = pointAt<TimerItemPointer>(cell, CellPointerType::Timer);
        timer->setEndTimeFromMergeItem(withVideo);
        return timer;
    }
    static Ref<ObstacleItemPointer> obstacleAt(Cell cell, int phasesLeft)
    {
        // This counts the phases still to be done, so a lower number means a later phase.
        contentAt(cell)->remainingProductionLimit = phasesLeft;
        return pointAt<ObstacleItemPointer>(cell, CellPointerType::SourceRemoving);
    }
    // The timer stands on a building, because only there a video is offered. The order of the list
    // matters too: a test takes the removal card by its index, 4.
    std::vector<std::pair<Cell, Ref<ItemPointer>>> playWithACardOfEachKind()
    {
        play({"F...B", ".....", "O...x", ".....", "F...."});
        contentAt({0, 0})->remainingItems = 1;
        return {
            {{0, 0}, pointAt<ProducedItemPointer>({0, 0}, CellPointerType::ProducedItem)},
            {{4, 0}, timerAt({4, 0}, 600000, true)},
            {{0, 2}, obstacleAt({0, 2}, 3)},
            {{4, 2}, pointAt<FeatureLockedPointer>({4, 2}, CellPointerType::FeatureLocked)},
            {{0, 4}, pointAt<ToRemoveItemPointer>({0, 4}, CellPointerType::Remove)},
        };
    }
    // On the screen, in the middle of the card's upper rim, where no button lies.
    static Vector2 rimOf(const ItemPointer& card)
    {
        // Corner 0 is the low left one and corner 2 the high right one. Going 0.1 below the edge
        // keeps the point on the card.
        const auto corners = card.background->worldCorners();
        return runner().userInput->cam()->worldToScreen(
            Vector3((corners[0].x + corners[2].x) / 2, corners[2].y - 0.1f));
    }
    // The returned list keeps filling while the test runs, so it can be taken before the taps and
    // checked after them.
    std::vector<MergePoint>& listenTo(const ISubject<MergePoint>& subject)
    {
        auto& points = heard.emplace_back();
        subject.subscribe(runner().gameRunnerContext, [&points](MergePoint point) { points.push_back(point); });
        return points;
    }

    // Adding at the end of a deque leaves references to its earlier elements valid. The
    // subscriptions and the tests hold such references, which a growing vector would break.
    std::deque<std::vector<MergePoint>> heard;
};

TEST_F(ItemPointers, APointerFollowsItsItemAndReportsTheNewPoint)
{
    play({"a...."});
    const auto pointer = pointAt<ProducedItemPointer>({0, 0}, CellPointerType::ProducedItem);
    const auto& taps = listenTo(pointer->onPointerClick());
    pointer->updateCoordinates({16, -8});
    wait(0.3);

    // The base depth is asked for the new point, as the depth has to move along with the pointer.
    // The parts keep fixed steps above it, 1 for the background and 5 for the energy.
    const int depth = runner().renderingApi()->getBaseDepth(ZDepth::UIDepthPointers, {16, -8});
    EXPECT_EQ(pointer->background->depth, depth + 1);
    EXPECT_EQ(pointer->energyRequired->depth, depth + 5);
    tapOnBoard(pointer->buttonClickHandler->object());
    EXPECT_THAT(taps, ElementsAre(MergePoint{16, -8}));
}

// ---- The timer ------------------------------------------------------------------------------------------------------

TEST_F(ItemPointers, TheLastHalfMinuteOfATimerIsOfferedForFree)
{
    play({"x...."});
    const auto timer = timerAt({0, 0}, 40000, true);
    // 32 seconds are left here, still above the half minute. The next wait brings it to 29.9, and
    // the button appears.
    wait(8);
    EXPECT_EQ(timer->curLayout(), OnlyTimer); // Only buildings offer a video.
    wait(2.1);
    EXPECT_EQ(timer->curLayout(), WithButton);

    // It goes on after it was hidden, and the same end time doesn't start it anew.
    viewAt({0, 0})->hidePointer();
    wait(10);
    pointAt<TimerItemPointer>({0, 0}, CellPointerType::Timer)->setEndTimeFromMergeItem(false);
    EXPECT_EQ(timer->curLayout(), WithButton);
    // 8 + 2.1 + 10 seconds have passed, the hidden ones included, so 19.9 of 40 are left and the
    // label rounds down.
    EXPECT_EQ(timer->centeredTimer->timerLabel->text, "00:19");

    // By now 41.1 seconds have passed, so the end time lies in the past and setting it again
    // leaves the pointer empty.
    wait(21);
    timer->setEndTimeFromMergeItem(false);
    EXPECT_EQ(timer->curLayout(), Clear);
    EXPECT_FALSE(timer->background->activeAndEnabled());
}

TEST_F(ItemPointers, ACountdownThatWasHiddenStaysInTheMiddleWhenItsHoursDropOut)
{
    play({"B...."});
    // One hour and 5.5 seconds; eight seconds later 59:57.5 is left and the label loses its hours.
    // The spare half second keeps the first reading from slipping to 01:00:04.
    timerAt({0, 0}, 3605500);
    viewAt({0, 0})->hidePointer();
    const auto timer = pointAt<TimerItemPointer>({0, 0}, CellPointerType::Timer)->centeredTimer;
    EXPECT_EQ(timer->timerLabel->text, "01:00:05");
    wait(8);
    EXPECT_THAT(timer->timerLabel->text, testing::StartsWith("59:5"));
    // The label's centre is carried over into the background's own space, where 0 is the middle.
    // That catches a shorter text still placed as if it had its hours.
    const Vector2 middle = timer->timerLabel->object()->toWorld(timer->timerLabel->rect().centre());
    EXPECT_NEAR(timer->timerBackground->object()->toLocal(middle).x, 0, 3);
}

TEST_F(ItemPointers, ABuildingOffersAVideoAndForSevenSecondsCrystals)
{
    play({".....", "..B.."});
    const Cell site{2, 1};
    const auto timer = timerAt(site, 3600000);
    const auto& crystalTaps = listenTo(timer->onCrystalButtonClick);
    EXPECT_EQ(timer->curLayout(), OnlyTimer);
    timer->setEndTimeFromMergeItem(true);
    wait(1.1);
    EXPECT_EQ(timer->curLayout(), WithAdIcon);

    timer->showCrystalButton();
    EXPECT_EQ(timer->curLayout(), WithCrystalsButton);
    EXPECT_EQ(timer->crystalButton->buttonText(),
        std::to_string(runner().mergeMechanics->getSpecialItemSpeedUpPrice(contentAt(site))));
    // The offer has half a second left here. Were it renewed by the second call, the crystals
    // would still show 8.1 seconds after the start, when the video has to be back.
    wait(6.5);
    EXPECT_TRUE(find<TutorialArrow>("TutorialArrow"));
    timer->showCrystalButton(); // The running offer isn't made longer.
    wait(1.6);
    EXPECT_EQ(timer->curLayout(), WithAdIcon);
    EXPECT_FALSE(find<TutorialArrow>("TutorialArrow"));

    timer->showCrystalButton();
    wait(1.1); // A tap that comes sooner wasn't meant for it.
    tapOnBoard(timer->crystalButton->object());
    EXPECT_THAT(crystalTaps, ElementsAre(site.point()));
}

TEST_F(ItemPointers, AShortenedTimerRunsDownAndEndsItsFlowWhateverHappensToThePointer)
{
    play({"B.x.."});
    // Moves the end to two minutes from now and starts the display running down to it. The caller
    // gets the task, so it can disturb the pointer in between and then check that the task still
    // ends.
    const auto shorten = [](Cell cell) {
        contentAt(cell)->lastItemRespawn = BackendTime::BackendNow() + 120000;
        return viewAt(cell)->showItemPopUpTimerDecreasing(contentAt(cell)->lastItemRespawn);
    };
    const auto timer = timerAt({0, 0}, 600000, true);
    const Task<> running = shorten({0, 0});
    wait(0.5);
    // On the way from ten minutes to two the display passes six, so either 05 or 06 may stand
    // there after half a second.
    EXPECT_THAT(timer->centeredTimer->timerLabel->text, testing::MatchesRegex("0[56]:.."));
    finish(running);
    wait(1.2);
    EXPECT_THAT(timer->centeredTimer->timerLabel->text, testing::StartsWith("01:5"));
    EXPECT_EQ(timer->curLayout(), OnlyTimer); // The video is used up.

    // The pointer is hidden in the middle of the run. Whoever awaits this task would be stuck if
    // it ended only with a visible pointer.
    const Task<> hidden = shorten({0, 0});
    viewAt({0, 0})->hidePointer();
    finish(hidden);

    // Here the crystal offer is open as well when the view is destroyed, so two things are still
    // running on the timer.
    timerAt({2, 0}, 600000)->showCrystalButton();
    const Task<> destroyed = shorten({2, 0});
    viewAt({2, 0})->destroy();
    finish(destroyed);
    // Longer than the seven seconds of the crystal offer, so its end also falls after the pointer
    // is gone.
    wait(8);
}

// ---- Producers and obstacles ----------------------------------------------------------------------------------------

TEST_F(ItemPointers, AProducersBubbleIsRedWhileItsBatchDoesNotFit)
{
    play({"O...."});
    const auto content = contentAt({0, 0});
    content->remainingProductionLimit = 1;
    const auto pointer = pointAt<ProducedItemPointer>({0, 0}, CellPointerType::ProducedItem);
    // Three items need three free cells: with two the bubble is red, with three it isn't. One item
    // and no free cell is red at a limit of 2 but not at a limit of 1, and an empty batch always
    // fits.
    const struct {
        int items, limit, freeCells;
        const char* state;
    } cases[] = {{3, 2, 2, "Red"}, {3, 2, 3, "Default"}, {1, 2, 0, "Red"}, {0, 2, 1, "Default"}, {1, 1, 0, "Default"}};
    for (const auto& [items, limit, freeCells, state] : cases) {
        content->remainingItems = items;
        content->remainingProductionLimit = limit;
        // Comes after the content is written, because the bubble judges the content when the
        // number of free cells changes. Each case has another number than the one before it, so
        // there is a change every time.
        runner().mergeMechanics->onFreeCellsChange.setValue(freeCells);
        EXPECT_EQ(pointer->pointerState->activeState(), state) << items << " items, " << freeCells << " cells";
    }

    // The last case left no free cell. The bubble has to find that out by itself when it is shown
    // again, as the number doesn't change in between.
    viewAt({0, 0})->hidePointer();
    content->remainingItems = 3;
    pointAt<ProducedItemPointer>({0, 0}, CellPointerType::ProducedItem);
    EXPECT_EQ(pointer->pointerState->activeState(), "Red");
    runner().mergeMechanics->onFreeCellsChange.setValue(3);
    EXPECT_EQ(pointer->pointerState->activeState(), "Default");
}

TEST_F(ItemPointers, AProducersBubbleTakesNoTapBesideItsTip)
{
    play({"F"});
    contentAt({0, 0})->remainingItems = 1;
    const auto pointer = pointAt<ProducedItemPointer>({0, 0}, CellPointerType::ProducedItem);
    wait(0.5);
    // Sends a ray from the camera through the point and asks for the topmost button under it; null
    // means that the tap would go to the board.
    const auto isTapped = [](Vector2 worldPoint) {
        const Camera& camera = *runner().userInput->cam();
        return PointerButtonClickHandler::topmostOf(rayThrough(camera, camera.worldToScreen(worldPoint))) != nullptr;
    };
    const auto corners = pointer->background->worldCorners();
    const Vector2 low = corners[0], high = corners[2], up{0, high.y - low.y};
    EXPECT_TRUE(isTapped((low + high) / 2));
    // A tenth of the height above the lower left corner is inside the bubble's rectangle but
    // beside its narrow tip, so the rectangle alone can't decide what is hit.
    EXPECT_FALSE(isTapped(low + up * 0.1f));
}

TEST_F(ItemPointers, AnObstaclesCardTellsOfItsNextPhase)
{
    play({"O...."});
    const auto content = contentAt({0, 0});
    const auto& phases = content->item->removingPhase->phases;
    ASSERT_EQ(phases.size(), 4u);
    const auto card = obstacleAt({0, 0}, 3)->obstacleItemBase;
    // Four phases with three left make 4 - 3 = 1, counted from zero.
    EXPECT_EQ(card->currentPhase(), 1);
    EXPECT_EQ(card->priceLabel->text(), std::to_string(phases[1].energyCount));
    EXPECT_EQ(card->popUpLayout->activeState(), "WithoutTimer");

    content->lastItemRespawn = BackendTime::BackendNow() + 5000;
    obstacleAt({0, 0}, 1);
    // One phase left would make 3, but while the time of a phase runs the card stays at the phase
    // it had. Only after the five seconds does it move on, as checked below.
    EXPECT_EQ(card->currentPhase(), 1);
    EXPECT_EQ(card->centeredTimer->timerLabel->text, "00:05");

    wait(6);
    obstacleAt({0, 0}, 1);
    wait(2);
    EXPECT_EQ(card->currentPhase(), 3);
    EXPECT_EQ(card->priceLabel->text(), std::to_string(phases[3].energyCount));
    // Two seconds after it was shown the label still reads the full time: it tells how long the
    // phase will take and doesn't count down yet.
    EXPECT_EQ(card->centeredTimer->timerLabel->text, "00:30");
}

TEST_F(ItemPointers, TheBarOfARemovalCountsPhasesOrElseTheStock)
{
    play({"O.x.."});
    contentAt({0, 0})->remainingProductionLimit = 3;
    // Three of the four phases are left, 3 / 4 = 0.75.
    EXPECT_FLOAT_EQ(pointAt<ToRemoveItemPointer>({0, 0}, CellPointerType::Remove)->progressBar->value(), 0.75f);

    // It has no removal phases, so the bar has to use the stock. It is static because the cell
    // keeps a pointer to it, which must stay valid after the test's body has ended.
    static const MergeItem stocked{.groupId = "gold-item", .productionLimit = 4, .productionBatchRespawn = 90000};
    contentAt({2, 0})->item = &stocked;
    contentAt({2, 0})->remainingProductionLimit = 1;
    const auto card = pointAt<ToRemoveItemPointer>({2, 0}, CellPointerType::Remove);
    // One left of four shows as 0.4 and not as 0.25, so the bar isn't the plain share here.
    EXPECT_FLOAT_EQ(card->progressBar->value(), 0.4f);
    EXPECT_EQ(card->centeredTimer->timerLabel->text, "01:30");
}

TEST_F(ItemPointers, AFactoryAsksForItsFirstIncompleteItemAndRestsBetweenRounds)
{
    play({"B.L+.", "..++."});
    // The first entry needs nothing and counts as complete, so the second one is shown, with 1 of
    // its 4. The third is incomplete too but has to wait its turn.
    contentAt({0, 0})->requiredItems = {{"gold-item:0", 0, 0}, {"wood-chest:0", 4, 0}, {"gold-item:1", 2, 0}};
    contentAt({0, 0})->requiredItems[1].currentAmount = 1;
    EXPECT_EQ(pointAt<FactoryPointer>({0, 0}, CellPointerType::Bubble)->quantity->text(), "1/4");

    const auto factory = contentAt({2, 0});
    // Hides the card and opens it again for each state, so that the layout comes from the present
    // content and not from the round before.
    const auto style = [&] {
        viewAt({2, 0})->hidePointer();
        const auto card = pointAt<AFPointer>({2, 0}, unusedType);
        factory->idleBehaviourInfo.isSelected = true;
        card->initContent(factory);
        return card->stateLayout->activeState();
    };
    factory->lastItemRespawn = BackendTime::BackendNow() + 60000;
    EXPECT_EQ(style(), "WithTimer");
    // With the wait over, the remaining items decide: two of them and none lead to different
    // layouts.
    factory->lastItemRespawn = BackendTime::BackendNow();
    factory->remainingItems = 2;
    EXPECT_EQ(style(), "ReadyToBeCollectedNoEnergy");
    factory->remainingItems = 0;
    EXPECT_EQ(style(), "ReadyToBeCollected");
}

// ---- Guidance -------------------------------------------------------------------------------------------------------

TEST_F(ItemPointers, TheBoardsArrowFollowsItsItemAndHidesWithoutIt)
{
    play({"a.x.."});
    const auto arrow = runner().renderingApi()->placePrefab<IsoTutorialArrow>(
        runner().worldIconStorage->tutorialPrefabs->isoTutorialArrow, ZDepth::UIDepth);
    // The offset lies on the board's plane: its second number becomes z, so {1, 2} is expected
    // below as (1, 0, 2).
    arrow->initiateArrowForContent(viewAt({0, 0}), {1, 2});
    dragCell({0, 0}, {0, 2});
    wait(1);
    EXPECT_EQ(arrow->isoTransform->Position(), viewAt({0, 2})->widget->isoTransform->Position() + Vector3(1, 0, 2));

    // No offset is passed for the new item, and the old one must not linger: the arrow stands
    // exactly on the widget's position.
    finish(arrow->changeCellContent(viewAt({2, 0})));
    EXPECT_EQ(arrow->isoTransform->Position(), viewAt({2, 0})->widget->isoTransform->Position());
    // The arrow outlives its item, so it has to notice the loss by itself on the next step and
    // switch off its icon.
    viewAt({2, 0})->destroy();
    step();
    EXPECT_FALSE(arrow->icon->isEnabled());
}

TEST_F(ItemPointers, AMergeCanBePlayedThroughTheMask)
{
    play({".....", ".....", ".aaa."});
    const TutorialPrefabs& prefabs = *runner().worldIconStorage->tutorialPrefabs;
    const auto isoOf = [](Cell cell) { return viewAt(cell)->widget->isoTransform->Position(); };
    const auto mask = runner().renderingApi()->placePrefab<MaskOverlay>(prefabs.overlayMaskUI, ZDepth::UIDepth);
    // The mask is placed in world coordinates, while the hand below moves between iso positions;
    // the two can't be exchanged.
    const Vector3 middle = viewAt({2, 2})->object()->worldPosition();
    mask->setOverlayPosition(middle);
    mask->setWidgetPositionAndSize(middle + Vector3(0.5f, 0.25f), {12, 9});
    runner()
        .renderingApi()
        ->placePrefab<IsoTutorialPointerHand>(prefabs.isoTutorialPointerHandPrefab, ZDepth::FlyingDepth)
        ->moveBackAndForth(isoOf({1, 2}), isoOf({2, 2}));
    wait(0.3);
    screenshot("mask");

    // The same way the hand shows, right under the mask. The merge is recorded only if the overlay
    // lets the drag through to the board.
    dragCell({1, 2}, {2, 2});
    EXPECT_EQ(takeMoves(), "CellMerge");
}

// ---- In sight -------------------------------------------------------------------------------------------------------

// Places in the interface's units, from the screen's centre.
struct CardsNearTheHud : ItemPointers {
    static const Camera& camera() { return *runner().userInput->cam(); }
    // Interface units for one world unit. The orthographic size is half of the visible height,
    // hence the half of the screen: a height of 1000 and a size of 5 would give 100.
    static float zoom() { return UiScreen::height / 2 / camera().orthographicSize; }
    static Vector2 placeOf(Vector3 world) { return Vector2(world - camera().object()->worldPosition()) * zoom(); }

    // Brings the item to a place on the screen by moving the camera the opposite way: to see it
    // 100 units to the right at a zoom of 100, the camera goes one world unit to its left.
    void showAt(Cell cell, Vector2 place)
    {
        const Vector2 onBoard = viewAt(cell)->object()->worldPosition();
        runner().userInput->setCameraStartPosition(onBoard - place / zoom()); // It may leave the map's borders.
        step();
    }
    // Names the first part of the HUD that overlaps the card, or gives an empty string if none
    // does, so a failed check tells where the card got stuck.
    static std::string hiddenBy(const ItemPointer& card)
    {
        const auto corners = card.background->worldCorners();
        const Vector2 low = placeOf(corners[0]), high = placeOf(corners[2]);
        const auto hides = [&](const Rect& place) {
            // Edges that merely touch don't count as hiding, as a card may be pushed exactly up to
            // a border.
            constexpr float rounding = 0.1f;
            return place.x < high.x - rounding && place.x + place.width > low.x + rounding
                && place.y < high.y - rounding && place.y + place.height > low.y + rounding;
        };
        // Goes by the numbers of the enum, so it relies on their being consecutive from 0 and on
        // Market being the last one to check.
        for (int place = 0; place <= static_cast<int>(HudPlace::Market); ++place)
            if (hides(HudPlaces::area(static_cast<HudPlace>(place), UiScreen::width())))
                return enumName(static_cast<HudPlace>(place));
        return "";
    }
};

TEST_F(CardsNearTheHud, SlideOutFromBehindItWithTheirArrow)
{
    const auto cards = playWithACardOfEachKind();
    for (const auto& [cell, card] : cards) {
        const auto arrow = viewAt(cell)->createHintArrow(ArrowType::ItemAndNearPointer)->object();
        wait(0.3);
        showAt(cell, {0, 0});
        // Taken in the middle of the screen, where nothing pushes the card. It is the distance
        // that the arrow must keep when the card slides aside.
        const Vector2 besideCard = arrow->worldPosition() - card->object()->worldPosition();
        // Beside the counters, the tasks, the sales, the battle pass and the market.
        for (const Vector2 place : {Vector2{100, 380}, {-800, 100}, {800, 100}, {640, -180}, {850, -340}}) {
            showAt(cell, place);
            EXPECT_EQ(hiddenBy(*card), "") << card->object()->name() << " at " << place.x << ", " << place.y;
            EXPECT_NEAR((arrow->worldPosition() - card->object()->worldPosition()).x, besideCard.x, 0.1f);
        }
        // Far outside the screen the card has to go along with its item instead of clinging to the
        // border.
        showAt(cell, {3000, 0});
        EXPECT_GT(placeOf(card->object()->worldPosition()).x, 1500) << "It stays behind when its item leaves";
    }
}

TEST_F(ItemPointers, StandInFrontOfAParcelAndTakeTheTapsThere)
{
    const auto cards = playWithACardOfEachKind();
    ControllersExtensions::addItemsToObjectDelivery(runner(), {{"wheat-crops:0", 9}});
    step();
    const auto parcel = runner().mergeObjectDeliveryLogic->launchedObjectDeliveriesFlyRenderers.front();
    // A tap that reaches the parcel takes something out of it, so nine entries prove that none
    // did.
    const auto isWhole = [&] { return parcel->objectDelivery->deliveryItems.size() == 9; };

    for (const auto& [cell, card] : cards) {
        SCOPED_TRACE(card->object()->name());
        lookAt(cell);
        wait(0.5);
        const Vector2 rim = rimOf(*card);
        // Uses the exact position and not the one rounded to a cell, so that the parcel really
        // lies under the tapped rim.
        parcel->setPosition(runner().userInput->getCalculatedWorldPosition(rim).nonroundedIso);
        step();
        const auto& box = parcel->itemWidget;
        EXPECT_GT(card->background->drawDepth(), box->objectDeliveryTop->drawDepth());
        tap(rim);
        EXPECT_TRUE(isWhole()) << "The card's rim let the tap through";
    }
    screenshot("parcel");
    // The counter-check: the parcel still lies at this last card, and once the card is hidden a
    // tap does open it. Without this the checks above would also pass with a parcel that takes no
    // taps at all.
    cards[4].second->hide();
    tapOnBoard(parcel->itemWidget->object());
    EXPECT_FALSE(isWhole());
}

TEST_F(ItemPointers, HideTheItemsBehindThem)
{
    play({"aaaaa", "aOaaa", "aaaaa", "aaaaa", "aaaaa"});
    tapCell({1, 1});
    const auto card = as<ItemPointer>(viewAt({1, 1})->activePointer());
    lookAt({2, 2});
    wait(0.5);
    const auto selected = [] { return runner().mergeMechanics->selectedCell; };
    const auto opened = selected();

    doubleTap(rimOf(*card));
    EXPECT_EQ(selected(), opened);
    const Grid before = board();
    // Read before the drag, since the card moves along with the map and the rim is somewhere else
    // afterwards.
    const Vector2 start = rimOf(*card);
    drag(start, start + Vector2{100, -100});
    wait(1);
    EXPECT_EQ(board(), before);
    EXPECT_GT(rimOf(*card).x, start.x + 50) << "That moves the map";

    const Vector2 behind = rimOf(*card);
    card->hide();
    // The same spot without the card selects another cell, which shows that an item was there to
    // be hit all along.
    tap(behind);
    EXPECT_NE(selected(), opened);
}

// They close with the click, and the items behind them come within reach.
TEST_F(ItemPointers, KeepQuickClicksFromTheItemsBehindThem)
{
    level = 30;
    // An obstacle's card opens with a click on the obstacle itself. The field shows its bubble
    // unasked, so there the first click goes to another item.
    const struct {
        char owner;
        Cell firstClick;
        const char* move;
    } cases[] = {{'F', {0, 4}, "CellProduceContent"}, {'O', {0, 0}, "CellInitRemoving"}};
    for (const auto& [owner, firstClick, move] : cases) {
        play({owner + std::string("...."), ".F...", "..F..", "...F.", "a...."});
        lookAt({1, 1});
        wait(1);
        tap(spotOn(firstClick));
        wait(0.1);
        // Taken once, before the clicks: the first one closes the card, and the second must land
        // on the very same spot.
        const Vector2 button =
            Spot(as<ItemPointer>(viewAt({0, 0})->activePointer())->buttonClickHandler->object()).point;
        for (int click = 0; click < 2; ++click) {
            tap(button);
            wait(0.1);
        }
        wait(2);
        EXPECT_THAT(takeMoves(), testing::HasSubstr(move));
        // A second click that got through would harvest one of these fields, which stand on the
        // diagonal behind the card.
        for (const Cell field : {Cell{1, 1}, {2, 2}, {3, 3}}) EXPECT_GT(contentAt(field)->remainingItems, 0) << owner;
        restart();
    }
}

// A parcel flies behind the first card's button, and the second one gives way to a timer with a button in that place.
TEST_F(ItemPointers, KeepASecondClickFromWhateverComesInTheirPlace)
{
    legend['P'] = {"panda-animal-factory:7"};
    for (const char owner : {'O', 'P'}) {
        play({".....", ".....", std::string("..") + owner});
        ControllersExtensions::addItemsToObjectDelivery(runner(), {{"wheat-crops:0", 9}});
        tapCell({2, 2});
        lookAt({2, 2});
        wait(1);
        const auto parcel = runner().mergeObjectDeliveryLogic->launchedObjectDeliveriesFlyRenderers.front();
        const Vector2 button =
            Spot(as<ItemPointer>(viewAt({2, 2})->activePointer())->buttonClickHandler->object()).point;
        parcel->setPosition(runner().userInput->getCalculatedWorldPosition(button).nonroundedIso);
        step();
        // The first tap presses the card's button. The second comes at once and meets whatever
        // stands there by then.
        doubleTap(button);
        wait(1);
        EXPECT_EQ(parcel->objectDelivery->deliveryItems.size(), 9u) << owner;
        // This is the pop-up that the button of the following timer would open.
        EXPECT_FALSE(only<CompleteNowPopUp>()) << owner;
        restart();
    }
}

TEST_F(ItemPointers, TheOneThatWasOpenedStandsInFrontOfNearerOnesAndTakesTheTapsThere)
{
    play({".....", "OO...", "....."});
    // Set up by hand and not tapped open, so that only the other card counts as the opened one.
    const auto nearer = obstacleAt({0, 1}, 3);
    const auto& taps = listenTo(nearer->onPointerClick());
    tapCell({1, 1});
    wait(0.5);
    const auto opened = as<ItemPointer>(viewAt({1, 1})->activePointer());
    const auto arrow = viewAt({1, 1})->createHintArrow(ArrowType::ItemAndNearPointer);
    step();
    // Compared with the icon, which lies above its own card's background: the opened card must
    // cover the whole neighbour, not just its lowest layer.
    EXPECT_GT(opened->background->drawDepth(), nearer->energyIcon->drawDepth());
    EXPECT_GT(arrow->arrowSprite->drawDepth(), opened->background->drawDepth());
    screenshot("opened");

    // Drops the moves of the opening tap, so that only the next one is judged.
    takeMoves();
    const auto placeOf = [](const ItemPointer& card) { return Spot(card.buttonClickHandler->object()).point; };
    // Half way between the two buttons both cards could claim the tap. The move must come from the
    // opened one, and the nearer one must not report anything.
    tap((placeOf(*opened) + placeOf(*nearer)) / 2);
    EXPECT_EQ(takeMoves(), "CellInitRemoving");
    EXPECT_THAT(taps, testing::IsEmpty());
}

// It shows as long as it runs, and would lock them in.
TEST_F(ItemPointers, ThatTellTheTimeTakeTheClicksAndLeaveTheDragsToTheItemsBehind)
{
    for (const Grid& around : {Grid{"aaaaa", "aOaaa", "aaaaa", "aaaaa", "aaaaa"}, Grid{".....", ".O..."}}) {
        play(around);
        const auto timer = timerAt({1, 1}, 600000);
        lookAt({2, 2});
        wait(0.5);
        const Vector2 clock = rimOf(*timer);
        drag(clock, clock + Vector2{150, 0});
        // The grid of two rows has nothing behind the clock, so the drag records no move. On the
        // full board it must pick up an item and record one.
        EXPECT_EQ(takeMoves().empty(), around.size() == 2);

        wait(1);
        // The rim is looked up again, as the drag may have moved the map.
        tap(rimOf(*timer));
        EXPECT_EQ(runner().mergeMechanics->selectedCell, runner().getCell(Cell{1, 1}.point()));
        restart();
    }
}

// Such a card has slid over its own item.
struct CardBelowTheCounters : CardsNearTheHud {
    Ref<ObstacleItemPointer> card;

    void showCard()
    {
        const Cell tree{2, 2};
        play({".....", ".....", "..O..", ".....", "....."});
        tapCell(tree);
        // So high up the card has no room above its item and is pushed down over it.
        showAt(tree, {0, 300});
        wait(0.5);
        card = as<ObstacleItemPointer>(viewAt(tree)->activePointer());
        takeMoves();
    }
    static Vector2 onScreen(const SceneObject& object) { return camera().worldToScreen(object.worldPosition()); }
};

TEST_F(CardBelowTheCounters, LeavesItsItemToASecondTap)
{
    showCard();
    // The bar is part of the card but not its button. The tap there counts as a second one on the
    // item below and starts the removal.
    tap(onScreen(*card->obstacleItemBase->compositeProgressBar->object()));
    EXPECT_EQ(takeMoves(), "CellInitRemoving");
}

TEST_F(CardBelowTheCounters, IsNotPressedWhenItsButtonSlidesUnderADragOfTheMap)
{
    showCard();
    const Vector2 start = onScreen(*card->obstacleItemBase->compositeProgressBar->object()) + Vector2{0, 30};
    // The map follows the drag downwards and the card slides against it, so the button arrives
    // under the pointer just when it is released.
    const Vector2 end = start - Vector2{0, 100};
    drag(start, end);
    // Makes sure that the button really got there; otherwise the check for no moves would prove
    // nothing.
    EXPECT_NEAR(onScreen(*card->buttonCap).y, end.y, 30) << "The button isn't there";
    EXPECT_EQ(takeMoves(), "");
}

// ---- The look -------------------------------------------------------------------------------------------------------

TEST_F(ItemPointers, AllFitTheirBubbles)
{
    play({"F.B.B", ".....", "F...B", ".....", "O.F.."});
    lookAt({3, 3});
    // One timer for each look: hours alone, the free last half minute, the video on a building,
    // and the crystals.
    timerAt({0, 0}, 4 * 3600000);
    timerAt({2, 0}, 25000);
    timerAt({4, 0}, 600000, true);
    timerAt({4, 2}, 7200000)->showCrystalButton();
    contentAt({0, 4})->remainingProductionLimit = 2;
    // Amounts of one digit, of two digits and of none, as the bubble has to fit them all.
    for (const auto [cell, items] : {std::pair(Cell{0, 2}, 3), std::pair(Cell{0, 4}, 99), std::pair(Cell{2, 4}, 0)}) {
        contentAt(cell)->remainingItems = items;
        pointAt<ProducedItemPointer>(cell, CellPointerType::ProducedItem);
    }
    viewAt({0, 2})->createHintArrow(ArrowType::ItemAndNearPointer);
    wait(0.5);
    screenshot("timers");
}

TEST_F(ItemPointers, AllFitTheirCards)
{
    play({"O...O", ".....", "..F..", "...L+", "O..++"});
    lookAt({2, 2});
    obstacleAt({0, 0}, 3);
    obstacleAt({4, 0}, 1);
    contentAt({0, 4})->remainingProductionLimit = 1;
    pointAt<ToRemoveItemPointer>({0, 4}, CellPointerType::Remove);
    pointAt<FeatureLockedPointer>({2, 2}, CellPointerType::FeatureLocked);
    wait(0.5);
    screenshot("obstacles");

    // The cards of the first picture are put away before the same cell is given one of another
    // kind.
    for (const Cell cell : {Cell{0, 0}, Cell{0, 4}}) viewAt(cell)->hidePointer();
    contentAt({0, 4})->requiredItems = {{"wood-chest:0", 4, 0}};
    pointAt<FactoryPointer>({0, 4}, CellPointerType::Bubble);
    pointAt<AFPointer>({3, 3}, unusedType);
    viewAt({2, 2})->hidePointer();
    lookAt({4, 4});
    wait(0.5);
    screenshot("factories");
}

}
}
