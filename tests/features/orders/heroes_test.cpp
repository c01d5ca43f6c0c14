/*
 * Checks heroes and their orders: the bubble at a hero's head, the button in the HUD and the
 * rewards. An order goes from lacking crops to enough, then runs, waits to be collected and ends
 * in a rest, and bubbleAt names the bubble's state at each stage. The tests give a recipe or start
 * an order, skip its time and collect by tapping the pointer. Others place the camera so that a
 * hero stands at a chosen point of the screen and measure how his bubble shifts there.
 */
#include "board/rules/table_event_manager.h"
#include "economy/orders/orders_quantity_auto_update.h"
#include "economy/records/orders_recipe.h"
#include "engine/ui/sprite.h"
#include "features/orders/hero_item_pointer.h"
#include "features/orders/orders_test.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/lockable_button.h"
#include "world/feedback/animated_icon.h"
#include "world/iso/board_camera.h"
#include "world/iso/iso_input.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {

class Heroes : public OrdersTest {
public:
    // Gives the state of a hero's bubble, or the name of whatever other pointer stands at the
    // cell, so a cell without a hero pointer can be compared in the same way.
    static std::string bubbleAt(Cell cell)
    {
        const auto pointer = as<HeroItemPointer>(viewAt(cell)->activePointer());
        return pointer ? pointer->stateLayout->activeState() : pointerAt(cell);
    }
    static Ref<OrdersQuantityAutoUpdate> hudButton() { return only<OrdersQuantityAutoUpdate>(); }
    // Where the first hero's bubble stands, seen from him, while he is here, seen from the middle of the screen.
    Vector2 bubbleOfHeroAt(Vector2 place, double secondsLater = 0.4)
    {
        const Vector2 onBoard = viewAt(first)->object()->worldPosition();
        // The camera is set off from the hero by the wanted place, scaled from screen to board
        // units. For a place 100 to the right it moves 100 divided by that scale to his left.
        runner().userInput->setCameraStartPosition(onBoard - place / BoardCamera::toScreen().right.x);
        wait(secondsLater);
        const auto bubble = as<HeroItemPointer>(viewAt(first)->activePointer())->background;
        // Subtracting the place leaves the offset from the hero, so 0 in x means that the bubble
        // is centred on him.
        return BoardCamera::onScreen(*bubble->object(), bubble->rect()).centre() - place;
    }
    static std::string hudSign() { return hudButton()->animatedIcon->stateLayout->activeState(); }
};

}

TEST_F(Heroes, TakeCropsWorkPayAndRest)
{
    playWith({"M.e", "..e"});
    giveRecipe(first, of44Seconds, {{wheat, 2}});
    EXPECT_EQ(bubbleAt(first), "Clear");
    for (const Cell crop : {Cell{2, 0}, Cell{2, 1}})
        for (int taps = 0; taps < 2 && contentAt(crop); ++taps) tapCell(crop);
    wait(2);
    // In spite of its name, this state appears when all crops for the order are in stock.
    EXPECT_EQ(bubbleAt(first), "InBlurUnSufficiently");
    EXPECT_EQ(hudSign(), "Ready");

    tapPointer(first);
    wait(1.5);
    // The second tap of the pair must not start or buy anything more: both wheat are spent and 100
    // crystals remain.
    doubleTap("Execute");
    EXPECT_EQ(stockOf(wheat), 0);
    EXPECT_EQ(crystals(), 100);
    push("CloseButton");
    EXPECT_EQ(bubbleAt(first), "InProgress");
    EXPECT_EQ(hudSign(), "None");

    // Just the length of the order, so it is finished but not yet collected.
    skip(44);
    EXPECT_EQ(bubbleAt(first), "Sufficiently");
    EXPECT_EQ(hudSign(), "Done");
    const auto done = as<HeroItemPointer>(viewAt(first)->activePointer())->doneIcon->object();
    tap(runner().userInput->cam()->worldToScreen(done->toWorld(Vector2{18, 18}))); // The mark juts out of the bubble.
    wait(1.5);
    // A tap on a finished order pays out at once and opens no window.
    EXPECT_FALSE(popUp());
    EXPECT_EQ(countOf('$'), 2);
    EXPECT_EQ(countOf('P'), 1);
    EXPECT_EQ(bubbleAt(first), "None");
    EXPECT_EQ(TutorialManager::Instance().timesFinished("hero-recharge"), 1);

    // The hero rests for a few seconds, without a bubble, before he shows his next order.
    skip(5);
    EXPECT_EQ(bubbleAt(first), "Clear");
}

TEST_F(Heroes, EachShowHowTheirOwnOrderStands)
{
    legend['1'] = {heroOf("farmer-hero")->serializeId()};
    legend['2'] = {heroOf("builder-hero")->serializeId()};
    legend['3'] = {heroOf("designer-hero")->serializeId()};
    // Cells are given as column and row, so {3, 1} is the 1 in the second line and {4, 0} the M in
    // the first.
    const Cell done{0, 4}, running{2, 3}, able{3, 1}, lacking{4, 0};
    playWith({"....M", "...1.", ".....", "..2..", "3...."});
    startOrder(done, of44Seconds);
    push("CloseButton");
    startOrder(running, of15Minutes);
    push("CloseButton");
    // Ends the order of 44 seconds, while the one of 15 minutes goes on.
    skip(44);
    giveRecipe(able, of44Seconds, {{wheat, 1}, {apple, 1}});
    giveRecipe(lacking, of44Seconds, {{wheat, 9}});

    // One of each crop is enough for the hero who needs just that, and far from the nine wheat of
    // the other.
    stockUp(wheat, 1);
    stockUp(apple, 1);
    EXPECT_EQ(bubbleAt(done), "Sufficiently");
    EXPECT_EQ(bubbleAt(running), "InProgress");
    EXPECT_EQ(bubbleAt(able), "InBlurUnSufficiently");
    EXPECT_EQ(bubbleAt(lacking), "Clear");
    lookAt({2, 2});
    wait(1);
    screenshot("bubbles");

    // Both ripe crops are equally rare, and rarer than a sprout.
    EXPECT_EQ(HeroItemPointer::findMostExpensiveCrop({{"wheat-crops:0", 1}, {apple, 1}, {wheat, 5}}), &*item(apple));
}

TEST_F(Heroes, ShowTheirFacesWhereTheirBubblesSlideBelowTheCounters)
{
    playWith({"M"});
    EXPECT_NEAR(bubbleOfHeroAt({0, 0}).x, 0, 20);
    EXPECT_GT(bubbleOfHeroAt({0, 250}).x, 120);
    screenshot("right");
    // Here the hero is 160 from the right edge, so the bubble has to slide to his other side.
    EXPECT_LT(bubbleOfHeroAt({UiScreen::width() / 2 - 160, 250}).x, -120);
    screenshot("left");
    // Back in the middle, the bubble must return and not stay where it had slid.
    EXPECT_NEAR(bubbleOfHeroAt({0, 0}).x, 0, 20);
}

TEST_F(Heroes, KeepTheirBubblesAtTheirHeadsAlsoBehindTheCounters)
{
    playWith({"M"});
    const float besideHead = bubbleOfHeroAt({0, 200}).y;
    // At 320 the bubble is pushed down by more than 40; at 400 the hero is so far up that it goes
    // back to his head.
    EXPECT_LT(bubbleOfHeroAt({0, 320}).y, besideHead - 40);
    EXPECT_NEAR(bubbleOfHeroAt({0, 400}).y, besideHead, 20);
    screenshot("behind");

    Vector2 before = bubbleOfHeroAt({0, 260});
    // Moves the hero up by 2 each frame through the whole stretch where the bubble slides and
    // returns, and allows it less than 20 a frame, so it has to glide.
    for (float y = 260; y < 420; y += 2) {
        const Vector2 now = bubbleOfHeroAt({0, y}, 1.0 / 60);
        EXPECT_LT((now - before).length(), 20) << "It jumps at " << y;
        before = now;
    }
}

TEST_F(Heroes, KeepTheirBubblesClearOfTheColumnsOnlyWhereSomethingStands)
{
    playWith({"M"});
    runner().userInput->isoInput->setZoomLevel(1, false);
    // Places are measured from the middle of the screen, so the left edge is at minus half the
    // width.
    const float leftEdge = UiScreen::width() / -2;
    EXPECT_NEAR(bubbleOfHeroAt({leftEdge + 70, -100}).x, 0, 20);
    // At the same distance from the edge the bubble stayed centred higher up, so the column alone
    // doesn't push it.
    EXPECT_GT(bubbleOfHeroAt({leftEdge + 70, -480}).x, 70) << "It lies behind the objectives";
    screenshot("objectives");
}

TEST_F(Heroes, KeepTheirRewardsOnAFullBoard)
{
    playWith({"M.xxx", "xxxxx", "xxxxx", "xxxxx", "xxxxx"});
    startOrder(first, of44Seconds);
    skip(44);
    push("Execute");
    wait(2);
    // The one free cell takes P, and the two coins find no room, so the order stays open for
    // collecting.
    EXPECT_EQ(board().front(), "MPxxx");
    EXPECT_EQ(bubbleAt(first), "Sufficiently");

    for (const int column : {2, 3}) runner().mergeMechanics->destroyItem(runner().getCell(Cell(column, 0).point()));
    tapPointer(first);
    // The second tap brings just the coins that were owed, without another P, and only then does
    // the hero rest.
    EXPECT_EQ(board().front(), "MP$$x");
    EXPECT_EQ(statusAt(first), "Reloading");
}

TEST_F(Heroes, FinishAnOrderOnceWhenTappedWhileTheCameraComes)
{
    playWith({"M"});
    int finished = 0;
    // Adds one for each finish event, as the comparison counts as 0 or 1.
    TableEventManager::Instance().tableEvent.subscribe(runner().gameRunnerContext,
        [&](const TableEvent& event) { finished += event.eventType == TableEventType::OrdersFinish; });
    startOrder(first, of44Seconds);
    skip(44);
    tap("Execute");
    // The rewards have not been paid yet at this moment, which is what makes the second click a
    // real repetition.
    ASSERT_EQ(statusAt(first), "Sufficiently");
    runner().mergeOrdersLogic->onOrdersItemClick(runner().getCell(first.point()));
    wait(3);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(countOf('$'), 2);
}

TEST_F(Heroes, AreLockedUntilTheFirstHarvestButOpenTheirOrder)
{
    unfinishedTutorials = {"FirstProduceItems"};
    playWith({"M"});
    EXPECT_EQ(bubbleAt(first), "None");
    openOrders(first);
    // The lock shows after the order's window has been opened and closed; before that there is no
    // bubble.
    push("CloseButton");
    EXPECT_EQ(bubbleAt(first), "FeatureLocked");

    tapPointer(first);
    wait(1.5);
    EXPECT_FALSE(popUp());
    // The tap on the locked bubble is used up by it: it selects no cell, opens no window and makes
    // the bubble go.
    EXPECT_FALSE(runner().mergeMechanics->selectedCell);
    EXPECT_EQ(bubbleAt(first), "None");
}

TEST_F(Heroes, TheHudButtonOpensAfterTheTutorialAndShowsTheFirstHeroOnce)
{
    unfinishedTutorials = {"FirstProduceItems", "Orders"};
    playWith({"M"});
    giveRecipe(first, of44Seconds, {{wheat, 2}});
    // The crops suffice, so nothing but the tutorial keeps the button from showing that an order
    // is ready.
    stockUp(wheat, 2);
    tap("Orders/Button");
    wait(0.5);
    EXPECT_TRUE(shows("Keep playing to unlock!"));
    EXPECT_FALSE(popUp());
    EXPECT_NE(hudSign(), "Ready");

    TutorialManager::Instance().TutorialOrders->markAsFinished();
    // Two clicks follow each other with no frame between them. They must open one window, so after
    // one close none is left.
    for (int taps = 0; taps < 2; ++taps) hudButton()->button->onClick();
    wait(1.5);
    EXPECT_EQ(popUp()->getCurrentContent(), contentAt(first));
    push("CloseButton");
    EXPECT_FALSE(popUp());
}

}
