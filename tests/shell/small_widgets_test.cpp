/*
 * Tries out small parts of the interface one by one under a bare root: the countdown, movements,
 * sizes that follow a grid or the screen, and the row of a sale. A test makes its objects through
 * place and adds the component it is about by hand, with the references that the component needs.
 * The countdown has its own fixture, which first declares the backend's time valid, because the
 * timer stands still without it.
 */
#include "backend/config/pricelist_manager.h"
#include "engine/ui/grid.h"
#include "engine/ui/table.h"
#include "kit/game_test.h"
#include "shell/layouts/place.h"
#include "shell/spare/anchor_full_screen.h"
#include "shell/spare/center_fill_background.h"
#include "shell/spare/full_screen_background.h"
#include "shell/spare/rotate_forever.h"
#include "shell/spare/sale_items_view.h"
#include "shell/spare/widget_size_fit_grid.h"
#include "shell/widgets/animation_pulse_big_small.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {
namespace {

class SmallWidgets : public GameTest {
protected:
    SmallWidgets()
    {
        root->addComponent<Camera>();
        root->addComponent<UiRoot>();
        root->addComponent<Panel>();
    }
    static Own<Picture> blank(Vector2 size)
    {
        // Paints nothing, since only the proportions of the picture matter to these tests.
        return Picture::painted("Blank", size, [](Painter&) { });
    }
    Ref<SceneObject> root = SceneObject::create("Root");
    // Built from root, so it has to be declared after it: members are initialised in this order,
    // before the constructor's body adds the camera and the panels.
    Place place{root, {-200, -60, 400, 120}};
};

// ---- The countdown --------------------------------------------------------------------------------------------------

class Countdown : public SmallWidgets {
protected:
    Countdown()
    {
        BackendClock::current->isTimeValid = true;
        timer->timerLabel = label;
        timer->signalOnTimeUp.subscribe(GlobalSubjectContext::Instance(), [this] { ++timeUps; });
    }
    void startFor(int64_t milliseconds)
    {
        // A negative number gives an end that has already passed.
        timer->startTimer(BackendTime::Now() + milliseconds, TimeFormatType::FullDigits);
    }

    Ref<CandyLabel> label = place.label("");
    // Sits on the label's own object, so switching that off halts the timer as well.
    Ref<BackwardTimer> timer = label->object()->addComponent<BackwardTimer>();
    int timeUps = 0;
};

TEST_F(Countdown, RunsDownAndReportsEachEndOnce)
{
    startFor(3500);
    // Fractions of a second are cut off: 3.5 seconds show as 3, and the 2.3 left after the next
    // wait as 2.
    EXPECT_EQ(label->text(), "00:03");
    timer->startTimer(timer->endTime(), TimeFormatType::SingleComponent); // The same end keeps its format.
    wait(1.2);
    EXPECT_EQ(label->text(), "00:02");
    EXPECT_EQ(timeUps, 0);
    // Runs well past the end, to show that it is reported once and not again on later frames.
    wait(6);
    EXPECT_EQ(label->text(), "00:00");
    EXPECT_EQ(timeUps, 1);

    // An end in the past is reported within the call, without waiting for a frame.
    startFor(-5000);
    EXPECT_EQ(timeUps, 2);

    startFor(2000);
    // Stopping isn't an end. The label keeps its text and nothing is reported, though the two
    // seconds run out during the wait.
    timer->stopTimer();
    wait(4);
    EXPECT_EQ(label->text(), "00:02");
    EXPECT_EQ(timeUps, 2);
}

TEST_F(Countdown, StandsStillWhileDisabledOrWithoutTheBackendsTime)
{
    timer->startTimer(BackendTime::BackendNow() + 60500, TimeFormatType::FullDigits);
    label->object()->setActive(false);
    wait(10);
    EXPECT_EQ(label->text(), "01:00");
    // The label catches up within this call: of the 60.5 seconds 50.5 are left, though it still
    // said 01:00 a moment ago.
    label->object()->setActive(true);
    EXPECT_EQ(label->text(), "00:50");

    BackendClock::current->isTimeValid = false;
    // Longer than the time left, so only the missing time of the backend keeps the end from being
    // reported.
    wait(60);
    EXPECT_EQ(label->text(), "00:50");
    EXPECT_EQ(timeUps, 0);
}

// ---- Motion ---------------------------------------------------------------------------------------------------------

TEST_F(SmallWidgets, APulseThatWasStoppedWaitsUntilItIsStartedAgain)
{
    const auto object = place.object("Pulse");
    const auto pulse = object->addComponent<AnimationPulseBigSmall>();
    object->addComponent<RotateForever>();
    // Stopped before its first frame, so it must not begin by itself. The turning is independent
    // of it and goes on at about 90 degrees a second.
    pulse->stopAnimation();
    wait(1);
    EXPECT_EQ(object->localScale().x, 1);
    EXPECT_NEAR(object->localRotation().z, 90, 4);

    // Also starts the pulse again. One way takes 0.9 seconds, so it is at 2 after 0.9, back at 1
    // after 1.8 and half way up, at 1.5, after 2.25.
    pulse->setMaxScale(2);
    wait(0.9);
    EXPECT_NEAR(object->localScale().x, 2, 0.05);
    wait(1.35);
    EXPECT_NEAR(object->localScale().x, 1.5, 0.08); // It is on its second way up.
    pulse->stopAnimation();
    step();
    EXPECT_EQ(object->localScale().x, 1);
}

// ---- Sizes ----------------------------------------------------------------------------------------------------------

TEST_F(SmallWidgets, AWidgetGrowsWithItsGrid)
{
    const auto widget = place.widget<Widget>("Box");
    // Switched off while the grid and the paddings are being set, so the component is first active
    // with all of them in place.
    widget->object()->setActive(false);
    const auto fit = widget->object()->addComponent<WidgetSizeFitGrid>();
    fit->_grid = SceneObject::create("Grid", widget->object())->addComponent<Grid>();
    fit->_grid->cellWidth = 120.9f, fit->_grid->cellHeight = 50.5f;
    fit->paddingLeft = 15, fit->paddingRight = 10, fit->paddingTop = 30, fit->paddingBottom = 4;
    widget->object()->setActive(true);
    for (int row = 0; row < 3; ++row) SceneObject::create("Row", fit->_grid->object());

    fit->_grid->reposition();
    // 120.9 and the paddings of 15 and 10 make 145.9; three rows of 50.5 and the paddings of 30
    // and 4 make 185.5. The fractions are dropped.
    EXPECT_EQ(widget->width, 145);
    EXPECT_EQ(widget->height, 185);
    // The grid moves by half the difference of opposite paddings, (15 - 10) / 2 and (4 - 30) / 2,
    // to stay centred in what they leave.
    EXPECT_EQ(fit->_grid->object()->localPosition(), Vector3(2.5f, -13));
}

TEST_F(SmallWidgets, BackgroundsCoverTheScreen)
{
    const auto sprite = place.picture(blank({100, 100}));
    const auto cover = sprite->object()->addComponent<FullScreenBackground>();
    cover->background = sprite;
    step();
    // The picture keeps its proportions and covers 1920 by 1080. A square needs 1920 for the
    // width, while one four times as wide as high needs 1080 for the height and so becomes 4320
    // wide.
    EXPECT_EQ(std::pair(sprite->width, sprite->height), std::pair(1920, 1920));
    cover->setBackground(blank({400, 100}));
    EXPECT_EQ(std::pair(sprite->width, sprite->height), std::pair(4320, 1080));

    const auto fill = place.object("Fill")->addComponent<CenterFillBackground>();
    fill->background = place.picture(blank({100, 100}));
    expectError("An attribute was not set");
    step();
    // Without a root it has nothing to measure against, so it reports the error and keeps the 120
    // of its place.
    EXPECT_EQ(fill->background->height, 120);
    fill->root = root->component<UiRoot>();
    fill->refresh();
    // The 1920 that a square needs here, and 20 more.
    EXPECT_EQ(fill->background->height, 1940);

    const auto sheet = place.widget<Widget>("Sheet");
    const auto anchor = sheet->object()->addComponent<AnchorFullScreen>();
    anchor->usePadding = true;
    anchor->AttachToRoot();
    // With the padding the sheet is 10 larger than the screen in both directions.
    EXPECT_EQ(std::pair(sheet->width, sheet->height), std::pair(1930, 1090));
}

// ---- The row of a sale ----------------------------------------------------------------------------------------------

TEST_F(SmallWidgets, ASalesRowShowsCoinsAndNothingElse)
{
    const auto row = place.object("Row")->addComponent<SaleItemsView>();
    row->purchaseCountStateLayout = row->object()->addComponent<StateLayout>();
    const auto item = row->purchaseItems.emplace_back(place.object("Item")->addComponent<PopUpPurchaseItem>());
    item->purchaseModeStateLayout = item->object()->addComponent<StateLayout>();

    const TransactionBenefit nothing, coins = TransactionBenefit::coinsBenefit(250);
    row->initWithDesign(&nothing);
    // A benefit with nothing in it chooses no state and leaves the item unfilled. Coins are one
    // thing to show, hence the state "One" below.
    EXPECT_EQ(row->purchaseCountStateLayout->activeState(), "");
    EXPECT_FALSE(item->cachedItem);

    row->initWithDesign(&coins);
    EXPECT_EQ(row->purchaseCountStateLayout->activeState(), "One");
    EXPECT_EQ(item->cachedItem.value().quantity, 250);

    // Coins are all that this benefit holds, so leaving them out empties the list.
    row->ignoreCoins = true;
    EXPECT_TRUE(row->getItemsList(&coins).empty());
    expectError("No purchase for id: p999");
    row->init("p999");
}

}
}
