/*
 * Plays through the fog that covers the zones of the board: its locks and bars, the button that
 * opens a zone, the lifting, and what taps, tutorials and the camera do meanwhile. Tests set
 * level, population, open zones and legend first and then call play, which builds the board from
 * them. The logic counts a zone as cleared as soon as the button is tapped, while the fog takes
 * about two more seconds to go, and many checks concern the time in between. Most helpers find
 * objects by names made from the zone's number.
 */
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_experience_lock_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/view/iso_merge_cell.h"
#include "engine/ui/clip.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite.h"
#include "kit/board_test.h"
#include "shell/tween/tweenable.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/art/hud/icons.h"
#include "world/art/island/backdrop.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/cloud_item.h"
#include "world/board_view/cloud_widget.h"
#include "world/composition/world_icon_storage.h"
#include "world/hud/hud_places.h"
#include "world/iso/board_camera.h"
#include "world/iso/iso_transform.h"
#include "world/iso/merge_user_input.h"

#include <algorithm>

namespace quarrytide {
namespace {

// Zone 2 lies behind the open start, and asks for level 2 and 1 inhabitant. Zone 3 lies in front of it, and zone 5 to
// its left. Zone 7 also asks for a hero.
struct Fog : BoardTest {
    static constexpr Cell signOfZone2{1, 6}, inZone3{2, -3};

    static std::string zone(int number) { return "Fog-Zone-" + std::to_string(number); }
    static std::string sign(int number) { return "CloudInfo_" + zone(number); }
    // The reference is empty once the fog has been removed, so tests use its negation as the sign
    // that the lifting is over. Reading through it needs a zone that is still covered.
    static Ref<CloudWidget> fogOf(int number) { return find<CloudWidget>("Cloud_" + zone(number)); }
    // Fog stops being heavy when the locks of its zone are met, not when the zone opens: zone 7
    // turns light while it still lacks inhabitants.
    static bool isHeavy(int number) { return only<Backdrop>()->isFogResting(zone(number)); }
    static Own<IPopulationController> inhabitants() { return runner().getController<IPopulationController>(); }

    void openSecondZone() // The third one lacks nothing but that.
    {
        level = 3;
        population = 20;
        play();
        // Leaves time for the camera's flight to the ready zone, so that the button is in place
        // for the tap.
        wait(3);
        tapOnBoard(partOf(2, "OpenButton"));
    }

    // The part of a sign, if it shows.
    static Ref<SceneObject> partOf(const std::string& signName, const std::string& part)
    {
        // Signs share the names of their parts, so a search by part alone could return that of
        // another zone. Only one inside the named sign counts; a missing sign or part gives an
        // empty reference.
        const auto whole = find(signName);
        for (const auto& object : findAll(part))
            if (whole && object->isInside(*whole)) return object;
        return {};
    }
    static Ref<SceneObject> partOf(int number, const std::string& part) { return partOf(sign(number), part); }
    // The bar shows inhabitants tenfold: 3 of 7 read "30/70".
    static std::string barOf(int number) { return textOf(sign(number) + "/Sliding/Population"); }

    // Moves the camera until the sign stands here, from the middle of the screen.
    static void showSignAt(int number, Vector2 place)
    {
        // The offset is divided by the scale from board to screen and taken away from the sign's
        // position. With {0, 300} the camera centres on a point below the sign, which then stands
        // 300 above the middle.
        const Vector2 onBoard = find(sign(number))->worldPosition();
        runner().userInput->setCameraStartPosition(onBoard - place / BoardCamera::toScreen().right.x);
    }

    void openZonesUpTo(int last)
    {
        // Begins at 2, the first zone that has fog. A last zone of 6 adds five names and leaves 7
        // as the next to open.
        for (int number = 2; number <= last; ++number) openZones.push_back(zone(number));
    }
};

TEST_F(Fog, TheNextZoneHasAGoldenLockAndItsNeighboursGreyOnes)
{
    play();
    EXPECT_EQ(textOf(sign(2) + "/Locks/Golden"), "2");
    EXPECT_EQ(textOf(sign(3) + "/Locks/Grey"), "3");
    EXPECT_EQ(textOf(sign(6) + "/Locks/Grey"), "6");
    // Zone 9 has no sign at all, though its fog is as heavy as that of zone 2.
    EXPECT_FALSE(find(sign(9)));
    EXPECT_FALSE(partOf(2, "HeroLock"));
    EXPECT_FALSE(partOf(2, "Tick"));
    EXPECT_TRUE(isHeavy(2) && isHeavy(9));
    screenshot("locks");

    runner().cloudsLogic->changeCloudsInfosVisibility(false);
    // A change in population while the signs are hidden must not bring them back. The sign of zone
    // 6 isn't touched by the switch.
    inhabitants()->increasePopulation(1);
    EXPECT_FALSE(partOf(2, "Locks") || partOf(3, "Locks"));
    EXPECT_TRUE(partOf(6, "Locks"));
    runner().cloudsLogic->changeCloudsInfosVisibility(true);
    EXPECT_TRUE(partOf(2, "Locks") && partOf(3, "Locks"));
}

TEST_F(Fog, AZoneWaitsForItsHero)
{
    legend['h'] = {"doctor-hero:2"};
    level = 7;
    population = 3;
    openZonesUpTo(6);
    play({"hhh"});
    EXPECT_FALSE(isHeavy(6));
    // Level 7 is reached, so that lock has its tick. The hero is still missing, and his lock
    // stands without one.
    EXPECT_TRUE(partOf(7, "LevelLock/Tick"));
    EXPECT_TRUE(partOf(7, "HeroLock") && !partOf(7, "HeroLock/Tick"));
    lookAt({-8, 7});
    screenshot("hero");

    // Merging the three pieces yields the hero, which removes the locks and lightens the fog. The
    // button stays away because only 3 of the 7 inhabitants are there.
    dragCell({0, 0}, {1, 0});
    EXPECT_FALSE(partOf(7, "Locks") || partOf(7, "OpenButton") || isHeavy(7));
    EXPECT_EQ(barOf(7), "30/70");
    EXPECT_FLOAT_EQ(fogOf(7)->cloudInfo->populationProgressBar->value(), 3.0f / 7);
    lookAt({-8, 7});
    wait(2);
    screenshot("population");
}

TEST_F(Fog, TheCameraFliesOnceToAZoneThatBecomesReady)
{
    level = 2;
    play();
    // Reads the cell in the middle of the screen, which shows where the camera has come to rest.
    const auto middle = [] { return runner().userInput->getCentralIsoMergeCell()->mergeTableCoordinates(); };
    EXPECT_EQ(barOf(2), "0/10");
    EXPECT_TRUE(only<Backdrop>()->isVeiled(zone(2)));

    // Level 2 was met from the start, so this one inhabitant makes the zone ready and sends the
    // camera to its sign.
    inhabitants()->increasePopulation(1);
    wait(3);
    EXPECT_EQ(middle(), signOfZone2.point());
    EXPECT_FALSE(only<Backdrop>()->isVeiled(zone(2))); // The board shows the items now, and nothing shows twice.

    // Moves the view away first. The second inhabitant changes the bar to "20/10", but the zone
    // was ready before, so the camera must stay.
    lookAt(inZone3);
    inhabitants()->increasePopulation(1);
    wait(3);
    EXPECT_EQ(barOf(2), "20/10");
    EXPECT_EQ(middle(), inZone3.point());
}

TEST_F(Fog, TheButtonSpendsInhabitantsPaysExperienceAndLiftsTheFog)
{
    level = 2;
    population = 3;
    play();
    wait(3);
    screenshot("ready");
    tapOnBoard(partOf(2, "OpenButton"));
    // The tap settles everything in the logic at once: the zone is cleared, one of the 3
    // inhabitants is spent and the experience is paid. Only the picture lags behind.
    EXPECT_TRUE(runner().cloudsLogic->isZoneCleared(zone(2)));
    EXPECT_EQ(inhabitants()->currentPopulation().value(), 2);
    EXPECT_EQ(runner().getController<IExperienceController>()->experience().value(), 80);

    wait(0.15);
    EXPECT_EQ(barOf(2), "5/10") << "The bar counts up once more";
    // The move is recorded between 0.8 and 1 second after the tap, not at the tap itself.
    wait(0.65);
    EXPECT_EQ(takeMoves(), "");
    wait(0.2);
    EXPECT_EQ(takeMoves(), "CloudsCleared");
    wait(0.25);
    screenshot("lifting");
    // With this comparison equal neighbours pass and a rise fails, so the opacity of a layer may
    // hold or fall from key to key.
    for (const Clip::Layer& layer : fogOf(2)->cloudInfo->fogAnimation->clip()->layers)
        EXPECT_TRUE(std::ranges::is_sorted(layer.keys, std::greater(), &Clip::Key::alpha)) << "The fog thickens";
    wait(0.85);
    // By 2.1 seconds the fog and its sign are gone, and the golden lock has passed on to zone 3.
    EXPECT_FALSE(fogOf(2) || find(sign(2)));
    EXPECT_EQ(textOf(sign(3) + "/Locks/Golden"), "3");
    screenshot("open");

    // The item from under the fog must be an ordinary one: it can be dragged, keeps its id and is
    // found in its new place after a restart.
    const auto uncovered = contentAt({0, 7})->id;
    dragCell({0, 7}, {4, 7});
    EXPECT_EQ(contentAt({4, 7})->id, uncovered);

    restart();
    playOn();
    EXPECT_EQ(contentAt({4, 7})->id, uncovered);
    EXPECT_FALSE(isHeavy(2) || find(sign(2)) || partOf("Cloud_" + zone(2), "Cloud"));
}

TEST_F(Fog, WhatShowsThroughLightFogStaysInSightWhileItLifts)
{
    level = 2;
    population = 1;
    play();
    wait(3);
    // Taken before the tap, so the same widget is watched throughout. One rebuilt during the
    // lifting would not pass for it.
    const auto item = runner().getCellContentRenderer(contentAt({0, 7}))->widget;
    tapOnBoard(partOf(2, "OpenButton"));
    // Runs for 200 frames, about 3.3 seconds, which is longer than the lifting. Looking at each
    // frame catches an item that vanishes for a single one.
    for (int frame = 0; frame < 200; ++frame) {
        wait(1 / 60.0);
        ASSERT_GT(item->tweenNode->getScale().x, 0) << "It blinks in frame " << frame;
        ASSERT_TRUE(item->contentNode->object()->active()) << "It is hidden in frame " << frame;
    }
    // Makes sure that the fog did lift within the loop, without which the checks above would prove
    // little.
    EXPECT_TRUE(runner().cloudsLogic->isZoneCleared(zone(2)) && !fogOf(2));
}

TEST_F(Fog, PopUpsAndFlightsOfTheCameraWaitUntilThePlayerHasSeenItLift)
{
    level = 3;
    population = 20;
    play();
    wait(3);
    const auto experience = runner().getController<IExperienceController>();
    // Leaves the player just short of the next level, so that the experience paid for the zone
    // brings up the level pop-up. Zone 3 becomes ready as well, which would draw the camera away.
    experience->addExperience(experience->getLevelInfo().nextLevelExperience - 1, RefererCategory::Unknown,
        GameEconomyAnalyticsType::Standalone, {});
    const auto middle = [] { return runner().userInput->getCentralIsoMergeCell()->mergeTableCoordinates(); };

    tapOnBoard(partOf(2, "OpenButton"));
    const MergePoint view = middle();
    const auto staysInSight = [&] { return middle() == view && !find("LevelUpPopUp"); };
    // Ends when the fog has gone or when something interrupts, whichever comes first. The next
    // check tells the two apart.
    ASSERT_TRUE(waitUntil([&] { return !fogOf(2) || !staysInSight(); }));
    EXPECT_TRUE(staysInSight());
    // The view must hold for another 0.9 seconds after the fog is gone; the pop-up has to be there
    // by 1.4.
    wait(0.9);
    EXPECT_TRUE(staysInSight());
    wait(0.5);
    EXPECT_TRUE(find("LevelUpPopUp"));
}

TEST_F(Fog, AZoneThatIsNotReadyStaysShutAndPaysNothing)
{
    level = 2;
    play();
    takeActions();
    // Calls the logic directly, as the zone has no button to tap while its inhabitant is missing.
    // Earlier actions were taken out before, so an empty list means that nothing was spent or
    // paid.
    runner().cloudsLogic->tryUnlockCloud(*runner().cloudsLogic->getCurrentCloudInfo());
    EXPECT_THAT(takeActions(), testing::IsEmpty());
}

TEST_F(Fog, TheNextZoneGetsReadyOnlyWhenTheFogBeforeItIsGone)
{
    openSecondZone();
    // Waits for either event, the fog of zone 2 leaving or that of zone 3 turning light. The
    // following line requires that the first one came first.
    EXPECT_TRUE(waitUntil([] { return !fogOf(2) || !isHeavy(3); }));
    EXPECT_FALSE(fogOf(2));
    EXPECT_TRUE(waitUntil([] { return !isHeavy(3) && partOf(3, "OpenButton"); }, 1));
}

TEST_F(Fog, ALogInDuringTheLiftingFindsTheZoneOpen)
{
    openSecondZone();
    // Cuts the lifting short right after the tap. The zone was cleared by then, so the new session
    // must show it open and let an item be moved out of it.
    logInAgain();
    EXPECT_FALSE(isHeavy(2));
    dragCell({0, 7}, {4, 7});
    EXPECT_TRUE(contentAt({4, 7}));
}

TEST_F(Fog, ExtraIslandsShowTheirOfferAndLiftWhenTheyAreGranted)
{
    play();
    const std::string island = "Fog-PavingIsland";
    EXPECT_TRUE(partOf("CloudInfo_" + island, "IslandOffer"));
    EXPECT_FALSE(only<Backdrop>()->isFogResting(island));
    lookAt(Cell::at({14, -44}));
    wait(3);
    screenshot("island");

    // Both lift at once, and each makes its own move.
    runner().cloudsLogic->unlockCloud(*runner().cloudsLogic->getCloudInfo(island));
    // The first island is opened through the clouds logic and this one through the controller of
    // experience locks. Both ways must lead to the same lifting.
    runner().getController<IExperienceLockController>()->unlock("Fog-BetonIsland");
    wait(2.5);
    EXPECT_EQ(takeMoves(), "CloudsCleared CloudsCleared");
    EXPECT_FALSE(find("CloudInfo_" + island));
}

TEST_F(Fog, ATapFlashesTheZoneUnlessATutorialLeadsTheHand)
{
    play({"a"});
    const auto flashes = [] { return fogOf(3)->clouds.front()->cloudSprite->isEnabled(); };
    auto& hand = *runner().mechanicsInputHandler;
    // Only the move for cell 0, 0 is allowed now, so a tap on the fog must bring neither the
    // message nor the flash. It has to be reset before the next part.
    hand.enforcedMove = hand.getMoveForContentInteraction(Cell{0, 0}.point(), false, false);
    tapCell(inZone3);
    EXPECT_FALSE(shows("Keep playing to unlock!") || flashes());

    // A pan that came to rest before its release leaves no movement behind that would swallow the tap.
    hand.enforcedMove.reset();
    // Drags by 100, rests for 0.2 seconds and lets go. That is a pan, so no message may appear,
    // although the press began on the fog.
    press(spotOn(inZone3));
    moveTo(Input::mousePosition() + Vector2{100, 0}, 5);
    wait(0.2);
    drop();
    EXPECT_FALSE(shows("Keep playing to unlock!"));

    tapCell(inZone3);
    wait(0.15);
    EXPECT_TRUE(shows("Keep playing to unlock!") && flashes());
    screenshot("flash");
    wait(1.5);
    EXPECT_FALSE(flashes());
}

TEST_F(Fog, ATapBesideTheOpenButtonOnlyFlashesTheZone)
{
    level = 2;
    population = 1;
    play();
    wait(3);
    // Zone 2 is ready and its fog pulses on its own, so brightness serves here instead of whether
    // the sprite is enabled.
    const auto brightness = [] { return fogOf(2)->clouds.front()->cloudSprite->colorEffect(Color()).r; };
    ASSERT_TRUE(partOf(2, "OpenButton"));
    tapCell({0, 7});
    // The short limit matters: a beat of the usual pulse may take up to 1.6 seconds, as allowed
    // below, while a flash must come within 0.3.
    EXPECT_TRUE(waitUntil([&] { return brightness() > 1.1f; }, 0.3)) << "It doesn't flash";
    screenshot("flash-ready");
    wait(1.5);
    EXPECT_FALSE(shows("Keep playing to unlock!") || only<TutorialArrow>());
    EXPECT_TRUE(waitUntil([&] { return brightness() > 1.1f; }, 1.6)) << "It doesn't pulse on";
}

TEST_F(Fog, ThePopulationBarSlidesOutFromBehindTheHud)
{
    level = 2;
    play();
    const auto plate = partOf(2, "Population")->componentInChildren<Sprite>();
    // Moves the sign, gives the bar time to slide and returns where its plate lies on the screen.
    const auto seenAt = [&](Vector2 place) {
        showSignAt(2, place);
        wait(0.1);
        return BoardCamera::onScreen(*plate->object(), plate->rect());
    };
    const float edge = UiScreen::width() / 2;
    // The places lie near the left edge, the top and the right edge. A way out of almost no length
    // means that the plate is already clear of the HUD.
    for (const Vector2 place : {Vector2{360 - edge, -450}, {0, 480}, {edge - 110, 100}})
        EXPECT_LT(HudPlaces::wayOut(seenAt(place), UiScreen::width()).length(), 0.1f) << place.x << ", " << place.y;
    // The sign is 240 beyond the right edge here. The bar must stay out there with it and not
    // slide into view.
    EXPECT_GT(seenAt({edge + 240, 100}).x, edge) << "It looks in from a zone beyond the edge";
}

TEST_F(Fog, LocksFadeBehindALessonsMessageUnlessItPointsAtThem)
{
    play();
    const auto locks = find<Widget>(sign(2) + "/Locks");
    // Waits a second first, so that a fade in either direction has ended before the value is read.
    const auto alphaLater = [&] {
        wait(1);
        return locks->alpha;
    };
    const auto message = TutorialGirl::addTo(
        find("HUD"), Icons::of(Icon::Worker), TutorialGirl::Controls::None, TutorialGirl::Position::Middle);
    // At 300 above the middle the sign is clear of the message; at 150 it lies behind it and
    // fades.
    showSignAt(2, {0, 300});
    EXPECT_EQ(alphaLater(), 1);
    showSignAt(2, {0, 150});
    EXPECT_EQ(alphaLater(), 0);

    // The arrow becomes a child of the sign, which keeps the locks visible in spite of the
    // message. Destroying it lets them fade again.
    const auto arrow =
        runner().worldIconStorage->tutorialPrefabs->uiTutorialArrow.instantiate<TutorialArrow>(find(sign(2)));
    EXPECT_EQ(alphaLater(), 1);
    arrow->object()->destroy();
    EXPECT_EQ(alphaLater(), 0);
    message->hide();
    EXPECT_EQ(alphaLater(), 1);
}

TEST_F(Fog, TheOpenButtonFadesWithItsBarAndTakesNoTapThatThePlayerCantSee)
{
    level = 2;
    population = 1;
    play();
    wait(3);
    TutorialGirl::addTo(
        find("HUD"), Icons::of(Icon::Worker), TutorialGirl::Controls::None, TutorialGirl::Position::Middle);
    showSignAt(2, {0, 150});
    wait(1);
    const auto button = partOf(2, "OpenButton");
    // The final alpha takes in the parents, so it is 0 also when the fading is done further up.
    EXPECT_EQ(button->componentInChildren<Sprite>()->finalAlpha(), 0);
    tap(button);
    EXPECT_FALSE(runner().cloudsLogic->isZoneCleared(zone(2)));

    runner().worldIconStorage->tutorialPrefabs->uiTutorialArrow.instantiate<TutorialArrow>(button);
    wait(1);
    EXPECT_EQ(button->componentInChildren<Sprite>()->finalAlpha(), 1) << "The lesson points at it";
    // The same tap failed while the button was invisible, so visibility alone makes the
    // difference.
    tap(button);
    EXPECT_TRUE(runner().cloudsLogic->isZoneCleared(zone(2)));
}

using FogCentre = GameTest;

TEST_F(FogCentre, LiesInTheMiddleOfTheOutermostClouds)
{
    const auto widget = SceneObject::create("Clouds")->addComponent<CloudWidget>();
    // The outermost whole coordinates run from 2 to 6 and from 3 to 8, which gives a centre of 4
    // and 5.5; the raw values would give 4.45 and 5.6. The third cloud lies inside both ranges and
    // changes nothing.
    for (const Vector3 place : {Vector3{2, 0, 8.2f}, Vector3{6.9f, 0, 3}, Vector3{3, 0, 4}}) {
        const auto object = SceneObject::create("Cloud", widget->object());
        const auto cloud = object->addComponent<CloudItem>();
        cloud->isoTransform = object->addComponent<IsoTransform>();
        cloud->isoTransform->setPosition(place);
    }
    // Computes the centre from the clouds' positions, so it has to follow their placing.
    widget->fillCloudsList();
    EXPECT_EQ(widget->center, Vector3(4, 0, 5.5f));
    EXPECT_EQ(widget->centerMergePoint(), MergePoint(4, 6));
}

}
}
