/*
 * Starts lessons by hand on small scripted boards, follows their hints as a player would and
 * checks the messages, the stored step and the count of finishes. The legend, level and population
 * are set before playWithLessons, which begins the game with them. The long How-To-Play lesson is
 * covered in three stretches, entered at steps 6, 10 and 14, each on a board with the pieces its
 * stretch needs.
 */
#include "kit/lesson_test.h"

#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell_content.h"
#include "popups/contents/content_overview_pop_up.h"
#include "tutorials/spare/tutorial_arrow_hint_population.h"
#include "tutorials/spare/tutorial_experience.h"
#include "tutorials/spare/tutorial_factory.h"
#include "tutorials/spare/tutorial_factory_building.h"
#include "tutorials/spare/tutorial_how_to_play.h"
#include "tutorials/spare/tutorial_on_unknown_recipe.h"

namespace quarrytide {

namespace {
// The game starts none of these, so each test does that itself.
class RetiredLessons : public LessonTest {
protected:
    // Stores the step first and then runs a new lesson object, which picks up from the stored
    // step. Needs a running game whose board suits that step.
    void resumeHowToPlayAt(int step)
    {
        TutorialManager::Instance().markProgression("How-To-Play", step);
        make<Tutorial_HowToPlay>()->runTutorial();
        wait(2);
    }
    // Makes its own arrow hint for the cell instead of reading the one on screen, so it can also
    // tap cells the lesson isn't pointing at, as the sweep over the crops does.
    void tapWhereItIs(Cell cell)
    {
        ScreenHint{ScreenHint::Kind::ArrowAtItem, {}, cell.point()}.follow(*this);
        wait(1.5);
    }
};

TEST_F(RetiredLessons, TheBakeryIsShownAsASiteAndAsAFinishedBuilding)
{
    legend['B'] = {
        "bakery-factory:6", [](MergeCellContent& bakery) { bakery.tag = MergeCellContentTag::ConstructionDone; }};
    playWithLessons({"Bakery-Factory", "Factory-building"}, {"B+", "++"});
    EXPECT_FALSE(ScreenHint::read());

    ASSERT_TRUE(Tutorial_FactoryBuilding::canStartTutorial(runner()));
    Tutorial_FactoryBuilding::startTutorial();
    followUntilFinished("Factory-building", "site");
    TutorialManager::Instance().resetTutorial("Factory-building");

    ASSERT_TRUE(Tutorial_Factory::canStartTutorial(runner()));
    Tutorial_Factory::startTutorial();
    followUntilFinished("Bakery-Factory", "bakery");
    EXPECT_FALSE(Tutorial_Factory::canStartTutorial(runner()));
    EXPECT_EQ(timesFinished("Factory-building"), 1);
    expectFreeGame();
}

TEST_F(RetiredLessons, PopulationExperienceAndRecipesAreExplained)
{
    level = 4;
    legend['p'] = {"population-buildings:1"};
    playWithLessons({"Arrow-hint-population", "ExperienceTutorial", "Unknown-recipe"}, {"..p"});
    Tutorial_ArrowHintPopulation::createTutorialTrigger();
    followUntilFinished("Arrow-hint-population");
    EXPECT_FALSE(Tutorial_ArrowHintPopulation::canSetTrigger());

    Tutorial_Experience::createTutorialTrigger();
    // Creating the trigger shows nothing yet. The lesson speaks up once experience is gained, and
    // a single point is enough.
    wait(1);
    EXPECT_EQ(message(), "");
    runner().getController<IExperienceController>()->addExperience(1, {}, {}, {});
    followUntilFinished("ExperienceTutorial", "experience");

    Tutorial_OnUnknownRecipe::startTutorial();
    // A second start straight after the first must not leave another lesson running, or the game
    // would not be free at the end.
    Tutorial_OnUnknownRecipe::startTutorial();
    followUntilFinished("Unknown-recipe", "recipe");
    expectFreeGame();
}

TEST_F(RetiredLessons, HowToPlayLeadsFromTheFieldToTheMayorAndRestsThere)
{
    legend['f'] = {"wheat-crops-tutorial:3"};
    legend['M'] = {"mayor-hero:1"};
    playWithLessons({}, {".....", "..f..", ".....", "....M"});
    resumeHowToPlayAt(6);
    EXPECT_EQ(message(), "ClickOnField");
    screenshot("field");
    tapWhereItIs({2, 1});
    EXPECT_EQ(message(), "HarvestCrops");
    // Sweeps row by row until the message changes: index 7 is column 2, row 1. The bound of 25
    // ends the loop if the lesson is stuck, and the next expectation then fails.
    for (int index = 0; index < 25 && message() == "HarvestCrops"; ++index) tapWhereItIs({index % 5, index / 5});
    EXPECT_EQ(message(), "HeroesNeed");
    tapWhereItIs({4, 3});
    EXPECT_EQ(storedStep("How-To-Play"), 9);
}

TEST_F(RetiredLessons, HowToPlayLeadsFromTheFirstOrderToTheFog)
{
    legend['w'] = {"wheat-crops:4"};
    legend['M'] = {"mayor-hero:1"};
    level = 3; // No level-up interrupts the harvest.
    playWithLessons({}, {"wwwww", "wwwww", "..M..", "....."});
    for (int index = 0; index < 10; ++index) tapCell({index % 5, index / 5});
    wait(3);
    resumeHowToPlayAt(10);
    EXPECT_EQ(message(), "StartOrder");
    screenshot("order");
    tap("Execute");
    wait(3);
    EXPECT_EQ(message(), "CollectReward");
    screenshot("reward");
    tap("Execute");
    followDialog();
    EXPECT_TRUE(waitUntil([] { return message() == "ClearTheClouds"; }));
    EXPECT_EQ(storedStep("How-To-Play"), 14);
}

TEST_F(RetiredLessons, HowToPlayLeadsFromTheFogToTheFirstChest)
{
    legend['l'] = {"chicken-animal-factory:0"};
    legend['P'] = {"chicken-animal-factory:1"};
    legend['C'] = {"wood-chest-tutorial:0"};
    level = 2;
    population = 1;
    playWithLessons({}, {".....", ".....", "..C..", ".....", "lllll"});
    const Cell tree{4, 6}, chest{2, 2}; // The tree stands in the second zone.
    // Waits for step and text together, since one step can have several messages: step 19 says
    // Merge5Initial and then Merge5Wow. The pause lets the screen settle before the next tap.
    const auto expectStep = [this](int step, const std::string& text) {
        EXPECT_TRUE(waitUntil([&] { return storedStep("How-To-Play") == step && message() == text; }))
            << "Step " << storedStep("How-To-Play") << " says " << message() << " in place of " << text;
        wait(1.5);
        screenshot(text);
    };

    resumeHowToPlayAt(14);
    expectStep(14, "ClearTheClouds");
    followHint();
    expectStep(15, "ZoneWasCleared");
    followHint();
    expectStep(17, "SourceHelp"); // The step between ends when the camera has arrived.
    followHint();
    expectStep(18, "CollectSourcePieces");
    tapWhereItIs(tree);

    followDialog();
    expectStep(19, "Merge5Initial");
    followHint();
    expectStep(19, "Merge5Wow");
    // The five pieces of the bottom row have become two of the next kind. 'P' is not on the
    // starting board; its legend entry lets the merged pieces be recognised here.
    EXPECT_EQ(std::ranges::count(board()[4], 'P'), 2);
    followHint();
    expectStep(20, "Merge5General");
    followHint();

    followDialog();
    expectStep(22, "OpenChest");
    tapWhereItIs(chest);
    tap("CloseButton");
    EXPECT_EQ(followHint("open").kind, ScreenHint::Kind::ArrowAtButton);
    // The lesson may be counted as finished while its pop-up is still closing, so both are awaited
    // together.
    EXPECT_TRUE(waitUntil([] { return timesFinished("How-To-Play") == 1 && !ContentOverviewPopUp::isActive(); }));
    EXPECT_NE(board()[2][2], 'C');
    expectFreeGame();
}
}

}
