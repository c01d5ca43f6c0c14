/*
 * Builds tutorial panels and arrows directly in a running scene, without a lesson that leads to
 * them, and checks which signals their taps raise and when they disappear. A LevelTutorial shows
 * one overlay at a time, and a held widget lives as long as its tutorial's context. The last test
 * needs no scene and covers only the choice of the next tutorial.
 */
#include "kit/lesson_test.h"

#include "shell/scenes/game_scene.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/direct/tutorial_merge_task.h"
#include "tutorials/spare/level_tutorial.h"
#include "tutorials/spare/scene_tutorial_routes.h"
#include "tutorials/spare/tutorial_content.h"
#include "tutorials/spare/tutorial_object_holder.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_girl.h"

namespace quarrytide {

namespace {
using LegacyPanel = LessonTest;

TEST_F(LegacyPanel, PassesItsTapsOnAndGivesWayToTheNext)
{
    play({"a"});
    LevelTutorial lesson;
    const auto first = LevelTutorial::createCircleOverlayStatic(*scene(), Tutorial::panelTemplate(), "Look here!",
        LevelTutorial::CircleConfig::createOval({0, 100}, 300, 200),
        {.hintPosition = TutorialHintPosition::Bottom,
            .skipOnBlackOverlayClick = true,
            .tutorialArrow =
                {{.arrowSize = 100, .arrowPosition = {0, 200}, .moveArrow = true, .moveToPosition = {90, 200}}},
            .additionalDepth = 10});
    lesson.addOverlay(first);
    std::string taps;
    first->signalContinueTutorialClick.AddListener(first, [&] { taps += "continue "; });
    first->signalSkipTutorialClick.AddListener(first, [&] { taps += "skip "; });
    wait(1.35);
    screenshot("oval");
    // The arrow slides from x = 0 to 90. After 1.35 seconds it is one and a half slides on its
    // way, which puts it near 45.
    EXPECT_NEAR(first->content->tutorialArrow->object()->localPosition().x, 45, 5); // Halfway through its second slide.
    tap(first->content->girl()->continueButton->object());
    // This tap lands on the dark area, and with skipOnBlackOverlayClick it raises the continue
    // signal, not the skip signal.
    tap(Vector2{100, 300});
    tap(first->content->skipButton()->object());
    EXPECT_EQ(taps, "continue continue skip ");

    lesson.addOverlay(Tutorial::createWithConfig(*scene(), Tutorial::panelTemplate(),
        {.textBlockDesign = TutorialTextBlockDesign::NoContinueButtonRight, .showSkip = false}));
    wait(0.3);
    // Adding the second overlay destroys the first, and the handle to it then tests as false.
    EXPECT_FALSE(first);
    EXPECT_FALSE(shows("Skip") || shows("Continue"));
}

TEST_F(LegacyPanel, AHeldWidgetIsMadeOnceAndGoesWithItsContext)
{
    play({"a"});
    const auto tutorial = make<Tutorial_MergeTask>(Tutorial_MergeTask::tutorialId());
    Own<TutorialObjectHolder<TutorialArrow>> holder;
    const auto getArrow = [&] {
        return tutorial->common().lazyInit(holder, Template(TutorialArrow::TEMPLATE)).getWidget(tutorial->context());
    };
    const auto arrow = getArrow();
    // The holder keeps the arrow after the first call, so asking again may not create another.
    EXPECT_EQ(arrow, getArrow());
    EXPECT_EQ(arrow->object(), find("TutorialOverlaysRoot/TutorialObject_TutorialArrow"));
    tutorial->cancel();
    // The arrow is gone only after a further frame.
    step();
    EXPECT_FALSE(arrow);
}

TEST(SceneTutorialRoutes, StartTheFirstTutorialThatIsDueOnce)
{
    int starts = 0;
    const auto start = SceneTutorialRoutes::ensureOnlyOnce([&] { ++starts; });
    const std::vector<SceneTutorialRunner> runners{{{}, [] { return false; }}, {start, [] { return true; }}};
    // The first runner isn't due and is passed over, so its empty start is never called. The
    // second runner holds a copy of start, and the direct call below still doesn't count again, so
    // the copies share their memory of having run.
    SceneTutorialRoutes::getNextTutorial(runners)->startTutorial();
    start();
    EXPECT_EQ(starts, 1);
}
}

}
