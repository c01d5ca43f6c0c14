/*
 * Enters the world at a given level and checks the HUD: where its places lie, what the counters
 * show, how flights and level changes move them, and what happens to presses. Amounts are changed
 * through the controllers and managers, and the results are read back from the texts and widgets
 * of the scene. Several tests hide the HUD or lift a widget for more than one reason at once, and
 * it may only return when the last of these has ended. The final two tests cover small helpers
 * without a world.
 */
#include "kit/world_test.h"

#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "economy/experience/experience_auto_update.h"
#include "economy/rewards/coins_manager.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "engine/scene/camera.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "shell/messages/info_pop_up.h"
#include "shell/settings/settings_pop_up.h"
#include "shell/spare/in_work_pop_up.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/block_gui.h"
#include "world/composition/game_scene_extensions.h"
#include "world/feedback/scene_fly_animation_viewer.h"
#include "world/hud/hud_places.h"
#include "world/hud/hud_shade.h"
#include "world/hud/i_depth_changer.h"
#include "world/hud/top_panel.h"
#include "world/iso/iso_input.h"
#include "world/iso/merge_user_input.h"
#include "world/spare/full_screen_height.h"
#include "world/spare/skip_panel.h"

namespace quarrytide {

namespace {

struct Hud : WorldTest {
    static float experienceBar() { return world()->experienceAutoUpdate->progressbarNode->getProgressValue(); }
    static float hudAlpha() { return world()->uiPanel1->getAlphaWidget(); }

    // How strongly the middle of a place is shaded. Above 1, shades overlap.
    static float shadeBehind(HudPlace place)
    {
        // Samples a single point, the centre of the place, and adds up the opacity of the shades
        // that contain it. Two full shades would give 2, so a test for exactly 1 also rules out an
        // overlap.
        const Vector2 middle = HudPlaces::area(place, UiScreen::width()).centre();
        const auto whole = only<HudShade>();
        float strength = 0;
        // The container is a widget itself and turns up in its own search, so it is left out of
        // the sum.
        for (const auto& shade : whole->object()->componentsInChildren<Widget>())
            if (shade != whole && shade->rect().contains(shade->object()->toLocal(middle)))
                strength += shade->finalAlpha();
        return strength;
    }

    static void earnCoins(int amount)
    {
        // Notifies at once, so a test can read the counter on the next line without waiting.
        CoinsManager::Instance().addCoins(amount, RefererCategory::Unknown, GameEconomyAnalyticsType::Standalone,
            nullptr, "", PendingActionMode::SaveAndNotifyImmediately);
    }
    // Meant for an amount that has already been credited, so callers earn it first. With this
    // style the flight ends at the credited total and doesn't count the amount twice.
    static void flyCredited(int amount, IScenePrizeDestinations::Destination to)
    {
        SceneAnimationViewerParams params;
        params.prizeAnimationStyle = PrizeAnimationStyle::SubtractBeforeApply;
        world()->sceneFlyAnimationViewer->startAnimation(amount, to, params, DestinationPositions::Default);
    }
};

TEST_F(Hud, ItsPlacesStayOnTheScreenAndApart)
{
    for (const float width : {1350.f, 1440.f, 1728.f, 1920.f, 2520.f}) {
        for (const HudPlace place : enumValues<HudPlace>()) {
            SCOPED_TRACE(enumName(place) + " at a width of " + std::to_string(width));
            const Rect a = HudPlaces::area(place, width);
            // Positions count from the middle of the screen, so a centre plus half the size may
            // reach half the width at most, and 540 for the height of 1080.
            EXPECT_LE(std::abs(a.centre().x) + a.width / 2, width / 2);
            EXPECT_LE(std::abs(a.centre().y) + a.height / 2, 540);
            for (const HudPlace other : enumValues<HudPlace>()) {
                const Rect b = HudPlaces::area(other, width);
                // Two areas overlap when their centres are closer than half the sum of their sizes
                // on both axes. Areas that merely touch don't count.
                const bool overlap = std::abs(a.centre().x - b.centre().x) < (a.width + b.width) / 2
                    && std::abs(a.centre().y - b.centre().y) < (a.height + b.height) / 2;
                // A place is also compared with itself and must overlap there. An area without any
                // size would fail this.
                EXPECT_EQ(overlap, other == place) << enumName(other);
            }
        }
    }
}

TEST_F(Hud, ShowsWhatThePlayerHasOnEveryScreen)
{
    for (const int width : {1440, 1920, 2520}) {
        // Starts afresh for each width, and sets the size before entering, so that the HUD is laid
        // out for it.
        restart();
        Screen::setSize(width, 1080);
        enterAt(2, 5, {"Orders", "Workers", "Free-energy"});
        controller<IEnergyController>().useEnergy(1, nullptr);
        wait(1);
        EXPECT_EQ(textOf("Level"), "2");
        EXPECT_EQ(counter("Experience"), "5/100");
        // 5 of 100 points fill a twentieth of the bar.
        EXPECT_FLOAT_EQ(experienceBar(), 0.05f);
        EXPECT_EQ(counter("Coins"), "250");
        EXPECT_EQ(counter("Crystals"), "20");
        EXPECT_EQ(counter("Workers"), "2/2");
        EXPECT_EQ(counter("Population"), "0");
        screenshot(std::to_string(width));
    }
}

TEST_F(Hud, CountersFollowTheirAmounts)
{
    enterAt(21, 15000);
    EXPECT_EQ(textOf("Level"), "21+");
    // The experience is beyond what the level asks for; the text shows both numbers shortened
    // instead of capping the first.
    EXPECT_EQ(counter("Experience"), "15K/14.8K");
    // Together with the 250 coins at the start this makes 1,234,567.
    earnCoins(1'234'317);
    EXPECT_EQ(counter("Coins"), "1 234 567");
    controller<IPopulationController>().increasePopulation(3);
    // The counter shows inhabitants tenfold, so 3 become 30.
    EXPECT_EQ(counter("Population"), "30");
    controller<IWorkersController>().setExtraWorkers("vip", 1);
    EXPECT_EQ(counter("Workers"), "3/3");

    // While the updates are blocked the coin is credited but not shown. Unblocking brings the
    // counter up to date at once.
    GameSceneExtensions::blockAutoUpdate(world());
    earnCoins(1);
    EXPECT_EQ(counter("Coins"), "1 234 567");
    GameSceneExtensions::unblockAutoUpdate(world());
    EXPECT_EQ(counter("Coins"), "1 234 568");
}

TEST_F(Hud, EnergyCountsDownToItsNextUnitUnlessItIsFullOrUnlimited)
{
    enterAt(3, 0);
    auto& energy = controller<IEnergyController>();
    const std::string max = std::to_string(energy.maxEnergy().value());
    energy.makeEnergyFull(GameEconomyAnalyticsType::Standalone, RefererCategory::Unknown, nullptr);
    EXPECT_EQ(counter("Energy"), max + "/" + max);
    EXPECT_FALSE(find("Energy/Caption"));

    energy.useEnergy(1, nullptr);
    // One unit takes 120 seconds, so after 121 the energy is full again and the countdown
    // disappears.
    EXPECT_EQ(textOf("Energy/Caption"), "02:00");
    wait(121);
    EXPECT_EQ(counter("Energy"), max + "/" + max);
    EXPECT_FALSE(find("Energy/Caption"));

    // The energy is full at this point, so the difference brings it to 200 whatever the maximum
    // is. An amount above the maximum is shown in colour.
    energy.addEnergy(GameEconomyAnalyticsType::Standalone, 200 - std::stoi(max), RefererCategory::Unknown, nullptr, "");
    EXPECT_EQ(counter("Energy"), "[c][6FA40F]200[-][/c]/" + max);

    // Leaves 40, so that the countdown has something to do once the unlimited time is over.
    energy.useEnergy(160, nullptr);
    // The time is in milliseconds: 90,000 are a minute and a half, which explains the "1m" and the
    // wait of 92 seconds.
    energy.addUnlimitedEnergy(90'000);
    step();
    EXPECT_THAT(textOf("Energy/Unlimited"), testing::StartsWith("1m"));
    EXPECT_FALSE(find("Energy/Caption"));
    screenshot("unlimited");
    wait(92);
    EXPECT_FALSE(find("Energy/Unlimited"));
    EXPECT_TRUE(find("Energy/Caption"));
}

TEST_F(Hud, IsAsSolidAsItLooksAlsoWhileItsButtonsAreOff)
{
    enterAt(3, 0);
    const auto hud = find("HUD");
    // Presses the centre of each picture and expects something within the HUD to take it.
    // Otherwise the press would go through to the island.
    const auto expectSolid = [&] {
        for (const auto& picture : hud->componentsInChildren<Sprite>()) {
            const auto taker = Pointer::under(Spot(picture->object()).point);
            EXPECT_TRUE(taker && taker->isInside(*hud)) << picture->object()->text();
        }
    };
    expectSolid();
    const auto lesson = make<ManualSubjectContext>();
    // Switches the buttons off. Their pictures must still stop presses, while the empty middle of
    // the screen goes on passing them to the island.
    make<BlockGUI>(lesson, hud);
    expectSolid();
    EXPECT_EQ(Pointer::under({960, 540}), world()->userInput->object());
}

TEST_F(Hud, TheBarFillsUpBeforeANewLevelEmptiesIt)
{
    enterAt(2, 95);
    // The 5 points complete the level at 100. The bar first runs full, at 0.4 seconds, and is
    // empty for the new level by 0.6.
    gainExperience(5);
    wait(0.4);
    EXPECT_GT(experienceBar(), 0.99f);
    wait(0.2);
    EXPECT_EQ(experienceBar(), 0);
    EXPECT_EQ(counter("Experience"), "0/200");
}

TEST_F(Hud, OverlappingFlightsEndAtTheTrueAmountAndNeverShowMoreExperience)
{
    enterAt(5, 0);
    // Starts a new flight every 0.3 seconds, so that each sets out while earlier ones may still be
    // under way.
    for (int merge = 0; merge < 3; ++merge) {
        gainExperience(20);
        flyCredited(20, world()->experience());
        earnCoins(30);
        flyCredited(30, world()->coins());
        wait(0.3);
    }
    // The result is ignored on purpose. It gives a wrong count above 60 four seconds to appear; if
    // one does, the wait ends there and the next check fails on it.
    waitUntil([] { return std::stoi(counter("Experience")) > 60; }, 4);
    EXPECT_EQ(counter("Experience"), "60/650");
    // The 250 coins at the start and three times 30 make 340.
    EXPECT_EQ(counter("Coins"), "340");
}

TEST_F(Hud, TutorialsOpenTheButtonsOfEnergyAndWorkers)
{
    enterAt(1, 0);
    const auto placeOfDigits = [](const std::string& name) { return find(name + "/Amount")->localPosition().x; };
    EXPECT_FALSE(find("Energy/Button"));
    // Without its button the energy counter has its digits where the population counter has them.
    // With the button they move to where the coins have theirs.
    EXPECT_EQ(placeOfDigits("Energy"), placeOfDigits("Population"));
    TutorialManager::Instance().TutorialFreeEnergy->markAsFinished();
    EXPECT_TRUE(find("Energy/Button"));
    EXPECT_EQ(placeOfDigits("Energy"), placeOfDigits("Coins"));
    EXPECT_FALSE(find("Workers/Button"));
    TutorialManager::Instance().TutorialWorkers->markAsFinished();
    EXPECT_TRUE(find("Workers/Button"));
}

TEST_F(Hud, TheWheelLeavesTheIslandBehindAPopUpAlone)
{
    enterAt(1, 0);
    const IsoInput& camera = *world()->userInput->isoInput;
    tap(world()->settingsButton->object());
    wait(1);
    // Opens a second pop-up from the first, so the wheel is tried with both stacked over the
    // island.
    tap(only<SettingsPopUp>()->infoButton->object());
    wait(1);
    ASSERT_TRUE(only<InfoPopUp>());

    const float zoom = camera.getCameraOrthographicSize();
    scroll(Vector2{960, 540}, -1);
    wait(1);
    EXPECT_EQ(camera.getCameraOrthographicSize(), zoom);
}

TEST_F(Hud, StaysAwayWhileADialogOrATutorialWantsItTo)
{
    enterAt(1, 0);
    world()->onDialogStarted();
    wait(0.25);
    EXPECT_EQ(hudAlpha(), 0);
    // The listener fails the test if it is called, which makes the tap below a check that an
    // invisible button takes nothing.
    world()->travelButton()->signalOnClick.AddListener([] { ADD_FAILURE() << "An unseen button has taken a tap"; });
    tap(Spot("Travel/Button").point);
    // The tutorial's wish begins before the dialog ends, so the two overlap. The end of the dialog
    // alone must not bring the HUD back.
    TutorialManager::Instance().hideMainUI.setValue(true);
    world()->onDialogFinished();
    wait(0.25);
    EXPECT_EQ(hudAlpha(), 0);
    TutorialManager::Instance().hideMainUI.setValue(false);
    wait(0.25);
    EXPECT_EQ(hudAlpha(), 1);

    // Switched off by hand beforehand. When the lesson ends, only what the lesson has hidden may
    // return, so the coins stay away.
    find("Coins")->setActive(false);
    const auto lesson = make<ManualSubjectContext>();
    world()->hideAllItemsOnUiPanel(lesson);
    EXPECT_FALSE(find("Crystals"));
    EXPECT_FALSE(find("RemoveItem/Tool"));
    lesson->unsubscribeAll();
    EXPECT_TRUE(find("Crystals"));
    EXPECT_TRUE(find("RemoveItem/Tool"));
    EXPECT_FALSE(find("Coins"));
}

TEST_F(Hud, ItsShadeLiesOnlyBehindWhatStandsAndLetsEveryPressThrough)
{
    using enum HudPlace;
    enterAt(1, 0);
    wait(0.5);
    EXPECT_EQ(shadeBehind(Coins), 1);
    EXPECT_EQ(shadeBehind(DailyObjectives), 1);
    EXPECT_EQ(shadeBehind(Sales), 0); // There are none yet.
    // This point lies just below the energy counter, where a press has to reach the island.
    const Vector2 belowTheCounter = Spot("Energy").point - Vector2{0, 45};
    EXPECT_EQ(Pointer::under(belowTheCounter), world()->userInput->object());

    // Fetched before the hiding, because a hidden object can't be found by name any more.
    const auto onlyCounter = find("Population");
    const auto lesson = make<ManualSubjectContext>();
    world()->hideAllItemsOnUiPanel(lesson);
    // Brings back one counter while the rest stay hidden. The shade has to follow it and leave the
    // other places bare.
    onlyCounter->setActive(true);
    wait(0.5);
    EXPECT_EQ(shadeBehind(Population), 1);
    for (const HudPlace place : {Experience, Coins, Workers, Settings, DailyObjectives})
        EXPECT_EQ(shadeBehind(place), 0) << enumName(place);
    lesson->unsubscribeAll();
    wait(0.5);
    EXPECT_EQ(shadeBehind(Population), 1);
    EXPECT_EQ(shadeBehind(Coins), 1);

    world()->onDialogStarted();
    wait(0.25);
    EXPECT_EQ(shadeBehind(Coins), 0);
    world()->onDialogFinished();
    wait(0.25);
    EXPECT_EQ(shadeBehind(Coins), 1);
}

TEST_F(Hud, ALiftedWidgetGoesHomeWhenTheLastRequestEndsOrThePopUpHides)
{
    // A component with a depth of its own, which the top panel has to raise while the widget is
    // lifted and put back to 7 afterwards.
    struct List : Component, IDepthChanger {
        int depth = 7;
        int currentDepth() const override { return depth; }
        void setDepth(int newDepth) override { depth = newDepth; }
    };
    enterAt(1, 0);
    TopPanel& top = *world()->topPanel;
    top.requestWidget(PaymentCurrency::Ads);
    // Energy is asked for twice in one request and shares its widget with the unlimited kind. One
    // restore of energy leaves the widget up for the other, and the restore of that sends it home,
    // so the repeated entry counts once.
    top.requestTopPanel({PaymentCurrency::Energy, PaymentCurrency::Energy, PaymentCurrency::UnlimitedEnergy});
    top.restoreWidget(PaymentCurrency::Energy);
    EXPECT_TRUE(find("TopPanel/Energy"));
    top.restoreWidget(PaymentCurrency::UnlimitedEnergy);
    EXPECT_TRUE(find("HUD/Energy"));

    InWorkPopUp::create(world(), {});
    wait(1.5);
    const auto list = find("Crystals")->addComponent<List>();
    top.requestOnTop(list->object());
    // While it is lifted, the list lies 10 below the top depth and the button's collider is off.
    EXPECT_EQ(list->depth, GameScene::TopDepth() - 10);
    const auto collider = world()->crystalsButton()->object()->component<Collider>();
    EXPECT_FALSE(collider->isEnabled());
    // Nothing restores the crystals explicitly. Closing the pop-up alone must bring back their
    // place, the list's depth and the collider.
    tap("OK");
    wait(1);
    EXPECT_TRUE(find("HUD/Crystals"));
    EXPECT_EQ(list->depth, 7);
    EXPECT_TRUE(collider->isEnabled());
}

using HudHelpers = GameTest;

TEST_F(HudHelpers, ASkipPanelShowsUntilItIsTapped)
{
    Template::add("Skip", [](Ref<SceneObject> root) {
        const auto skip = root->addComponent<SkipPanel>();
        skip->skipPanel = root->addComponent<Panel>();
        skip->tapToSkipButton = root->addComponent<GGButton>();
    });
    const auto skip = Template("Skip").instantiate<SkipPanel>({});
    int skips = 0;
    skip->signalOnSkipClick.AddListener(skip, [&] { ++skips; });
    // The panel hides itself from the start and waits for the call that shows it.
    EXPECT_FALSE(skip->object()->active());
    skip->showSkipPanel();
    EXPECT_TRUE(skip->object()->active());
    // One click must both report the skip once and hide the panel again.
    skip->tapToSkipButton->onClick();
    EXPECT_EQ(skips, 1);
    EXPECT_FALSE(skip->object()->active());
}

TEST_F(HudHelpers, ABackgroundTakesTheHeightOfItsParentWhenThatChanges)
{
    Template::add("Tall", [](Ref<SceneObject> root) {
        const auto fit = root->addComponent<FullScreenHeight>();
        fit->parentToAdjust = root->addComponent<Widget>();
        fit->background = SceneObject::create("Background", root)->addComponent<Sprite>();
    });
    const auto fit = Template("Tall").instantiate<FullScreenHeight>({});
    fit->parentToAdjust->height = 900;
    step();
    // The exchange reads the fitted height of 900 and puts 5 in its place. The parent doesn't
    // change before the next step, so the 5 must survive, which shows that the height isn't
    // written on every step.
    EXPECT_EQ(std::exchange(fit->background->height, 5), 900);
    step();
    EXPECT_EQ(fit->background->height, 5);
}

}

}
