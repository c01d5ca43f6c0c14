/*
 * Plays a lesson by reading what the screen points at, waiting until that has come to rest, and
 * doing it, until the count of the lesson's finishes goes up. followUntilFinished runs this loop
 * on top of followHint, which rests on waitForHint, and hands story dialogs to followDialog. It
 * follows at most 100 hints, so a lesson that goes in circles fails the test. Last, expectFreeGame
 * looks for anything that is still locked.
 */
#include "kit/lesson_test.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/merge_item_types.h"
#include "board/view/iso_merge_cell.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "world/board_view/tiles.h"
#include "world/composition/merge_world_root.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
constexpr double timeToLook = 1.2; // In seconds. A message has grown and the camera has arrived by then.
constexpr int mostHintsInALesson = 100;

bool isDialogRunning()
{
    const auto hint = ScreenHint::read();
    return hint && hint->kind == ScreenHint::Kind::Dialog;
}
}

void LessonTest::playWithLessons(
    std::vector<std::string> lessons, const Grid& grid, const PlayerDescription& description)
{
    unfinishedTutorials = std::move(lessons);
    unfinishedTutorials.push_back("How-To-Play"); // Whoever has finished the retired onboarding is spared its lessons.
    play(grid, description);
}

// ---- Following the screen -------------------------------------------------------------------------------------------

ScreenHint LessonTest::waitForHint()
{
    // A hint may vanish while the screen settles, so it is read again after the pause, and if it
    // is gone the wait starts over. Only a wait that runs out leads to the exception.
    while (waitUntil([] { return ScreenHint::read().has_value(); }, 20)) {
        wait(timeToLook);
        if (const auto hint = ScreenHint::read()) return *hint;
    }
    throw std::runtime_error("The screen points at nothing");
}

ScreenHint LessonTest::followHint(const std::string& screenshotName)
{
    const ScreenHint hint = waitForHint();
    // The picture comes before the hint is followed, because that changes the screen.
    if (!screenshotName.empty()) screenshot(screenshotName);
    if (!hint.follow(*this)) {
        screenshot("unreachable");
        throw std::runtime_error("The screen points at something that can't be reached: " + enumName(hint.kind));
    }
    wait(0.2);
    return hint;
}

void LessonTest::followDialog()
{
    ASSERT_TRUE(waitUntil(&isDialogRunning)) << "No dialog begins";
    for (int taps = 0; isDialogRunning() && taps < mostHintsInALesson; ++taps) {
        // No time passes between the loop's check and this read, so the hint is still there to
        // dereference.
        ScreenHint::read()->follow(*this);
        wait(0.5);
    }
}

void LessonTest::followUntilFinished(const std::string& lesson, const std::string& screenshotName)
{
    // Counting from here lets a lesson that was finished before be played again: with 1 finish at
    // the start, only the second one ends the loop.
    const int before = timesFinished(lesson);
    const auto isOver = [&] { return timesFinished(lesson) > before; };
    for (int count = 1; count <= mostHintsInALesson; ++count) {
        // Whether this wait succeeds doesn't matter, since followHint throws when no hint comes.
        waitUntil([&] { return isOver() || ScreenHint::read(); }, 20);
        // Rests in steps of 0.1 so that a lesson that ends meanwhile is noticed before its last
        // hint is followed.
        for (double waited = 0; waited < timeToLook && !isOver(); waited += 0.1) wait(0.1);
        if (isOver()) return;
        followHint(screenshotName.empty() ? "" : fmt::format("{}-{}", screenshotName, count));
        if (isDialogRunning()) followDialog();
    }
    FAIL() << lesson << " doesn't end";
}

// ---- The result -----------------------------------------------------------------------------------------------------

std::string LessonTest::message()
{
    for (const auto& bubble : SceneTree::componentsInScenes<TutorialGirl>())
        if (bubble->activeAndEnabled()) return bubble->object()->name();
    return "";
}

int LessonTest::storedStep(const std::string& lesson)
{
    return TutorialManager::Instance().getCurrentProgression(lesson);
}

int LessonTest::timesFinished(const std::string& lesson)
{
    return TutorialManager::Instance().timesFinished(lesson);
}

void LessonTest::expectFreeGame()
{
    wait(0.5);
    const auto world = as<MergeWorldSceneBase>(scene());
    EXPECT_EQ(TutorialManager::activeTutorial(), "");
    EXPECT_FALSE(TutorialManager::Instance().hideMainUI.value());
    EXPECT_FALSE(only<MaskOverlay>());
    EXPECT_FALSE(runner().mechanicsInputHandler->enforcedMove);
    EXPECT_FALSE(runner().userInput->isCameraBlocked());
    EXPECT_FALSE(runner().mergeMechanics->isArrowsBlocked.value());
    EXPECT_TRUE(std::ranges::all_of(enumValues<SpecialItemType>(),
        [](SpecialItemType type) { return runner().mergeMechanics->isAllowedPointer(type); }));
    EXPECT_TRUE(std::ranges::all_of(
        world->worldRoot->tiles->getCells(), [](const auto& tile) { return tile->collider()->isEnabled(); }));
    if (world->isPopUpOpen.value()) return; // A flow has had its turn.

    const auto settings = world->settingsButton->object();
    // Whatever a lesson left lying over the button would be found here in its place.
    EXPECT_EQ(Pointer::under(Spot(settings).point), settings);
    // A queue of flows that still moves shows itself either by running empty or by opening a
    // pop-up, so both count.
    EXPECT_TRUE(waitUntil([&] { return !world->lockerRoutes->isBlockedPlanedList() || world->isPopUpOpen.value(); }))
        << world->lockerRoutes->getDebugInfo();
}

}
