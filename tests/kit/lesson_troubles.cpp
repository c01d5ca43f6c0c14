/*
 * Runs a lesson up to a chosen step, lets one trouble happen there, plays on, and checks that the
 * player can use the HUD, the camera and the board again. Two tables, of lessons and of troubles,
 * are crossed into rows, and expectGameToGoOn plays one row from start to end. The troubles are
 * methods without parameters, called through a pointer, so they learn from the member lesson which
 * items are concerned.
 */
#include "kit/lesson_troubles.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/controllers_extensions.h"
#include "board/rules/merge_rules.h"
#include "engine/ui/button.h"
#include "shell/messages/info_pop_up.h"
#include "shell/scenes/pop_up.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/direct/removing_item_tutorial.h"
#include "tutorials/direct/tutorial_merge_task.h"
#include "tutorials/direct/tutorial_on_experience_click.h"
#include "tutorials/direct/tutorial_on_experience_click_second.h"
#include "tutorials/direct/tutorial_population_second.h"
#include "tutorials/features/tutorial_animal_factory.h"
#include "tutorials/features/tutorial_bonus_worker.h"
#include "tutorials/features/tutorial_community_building.h"
#include "tutorials/onboarding/tutorial_extra_island.h"
#include "tutorials/onboarding/tutorial_first_launch.h"
#include "tutorials/onboarding/tutorial_hero_items.h"
#include "tutorials/onboarding/tutorial_merge_x5.h"
#include "tutorials/onboarding/tutorial_super_tape.h"
#include "tutorials/population/tutorial_first_launch_second_world.h"
#include "tutorials/population/tutorial_population_arrows.h"
#include "tutorials/population/tutorial_population_second_arrows.h"
#include "tutorials/triggered/tutorial_daily_objectives.h"
#include "tutorials/triggered/tutorial_free_chest.h"
#include "tutorials/triggered/tutorial_free_energy.h"
#include "tutorials/triggered/tutorial_new_world.h"
#include "tutorials/triggered/tutorial_royal_bundle.h"
#include "tutorials/triggered/tutorial_workers.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/merge_worlds_manager.h"
#include "world/iso/merge_user_input.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
constexpr auto COCKTAILS = "\u0441ocktail"; // It begins with a Cyrillic Es.
constexpr int mostDeedsInAStep = 60, triesToPlay = 10, timesItMayComeAgain = 5;

// Picks the way to start by what Lesson offers. The form with an argument is tried first, so a
// startTutorial whose only parameter has a default value gets false rather than that default.
template <class Lesson>
void start()
{
    if constexpr (requires { Lesson::startTutorial(false); })
        Lesson::startTutorial(false);
    else if constexpr (requires { Lesson::startTutorial(); })
        Lesson::startTutorial();
    else
        make<Lesson>()->runTutorial();
}

void sendParcel()
{
    ControllersExtensions::addItemsToObjectDelivery(BoardTest::runner(), {{"wheat-crops:2", 1}});
}

// The island begins with a smaller one.
void startWithTwoCocktails()
{
    const MergeItem* cocktail = ItemListBuilder::getItem(COCKTAILS, 1);
    BoardTest::runner().mergeMechanics->produceFlyBonusItems({}, cocktail, MoveType::FlyBonusProduceItems);
    start<Tutorial_PopulationSecondArrows>();
}

using Play = LessonTroubles;

// clang-format off
const std::vector<HoldingLesson> lessons{
    {"FirstLaunch", &start<Tutorial_FirstLaunch>, 9, "mayor-hero", {}},
    {"Merge-x5", &start<Tutorial_MergeX5>, 2, "chicken-animal-factory", {}, 4},
    {"Super-tape", &start<Tutorial_SuperTape>, 2, "tape-item", {}, 5},
    {"Hero-items", &start<Tutorial_HeroItems>, 1, "doctor-hero", {"a.b..", ".....", "..d.."}},
    {"Extra-island", &start<Tutorial_ExtraIsland>, 1, "", {}, 6},
    {"CommunityBuilding", &start<Tutorial_CommunityBuilding>, 2, "community-buildings", {"C..x", "....", "a..."}},
    {"BonusWorker", &start<Tutorial_BonusWorker>, 4, "bonus-worker", {}, 7},
    {"Animal-Factory", &start<Tutorial_AnimalFactory>, 3, "chicken-animal-factory", {"F+.x", "++..", "..a."}},
    {"PopulationTutorial", &start<Tutorial_Population>},
    {"PopulationArrowTutorial", &start<Tutorial_PopulationArrows>, 1, "population-buildings", {"V.a.x"}},
    {"OnExperienceClickTutorial", &start<Tutorial_OnExperienceClick>, 2},
    {"RemovingItem", &start<RemovingItemTutorial>},
    {"MergeTask", &start<Tutorial_MergeTask>},
    {"Free-Chest", &start<Tutorial_FreeChest>},
    {"Free-energy", &start<Tutorial_FreeEnergy>},
    {.id = "Free-energy", .start = &start<Tutorial_FreeEnergy>, .run = 2},
    {"Workers", &start<Tutorial_Workers>, 3},
    {"Object-Delivery", &sendParcel},
    {"DailyObjectives", &start<Tutorial_DailyObjectives>, 2},
    {"NewWorld", &start<Tutorial_NewWorld>},
    {"RoyalBundleTutorial", &start<Tutorial_RoyalBundle>},
    {"FirstLaunchSecondWorld", &start<Tutorial_FirstLaunchSecondWorld>, 4, COCKTAILS, {"a.b"}, 1, true},
    {"PopulationArrowTutorialSecond", &startWithTwoCocktails, 2, COCKTAILS, {"a.b"}, 1, true},
    {"PopulationTutorialSecond", &start<Tutorial_PopulationSecond>, 1, "", {"a.b"}, 1, true},
    {"OnExperienceClickTutorialSecond", &start<Tutorial_OnExperienceClickSecond>, 2, "", {"a.b"}, 1, true},
};

// The order counts, because onePerStep picks by position. A true at the end marks a trouble that
// needs an item of the lesson.
const std::vector<Trouble> troubles{
    {"NoCellIsFree", &Play::leaveNoCell},
    {"OneCellIsFree", &Play::leaveOneCell},
    {"TwoCellsAreFree", &Play::leaveTwoCells},
    {"ItsItemIsGone", &Play::takeItemAway, true},
    {"ItsItemIsMoved", &Play::moveItem, true},
    {"ItsItemIsMerged", &Play::mergeItem, true},
    {"ItsItemRests", &Play::letItemRest, true},
    {"ItsItemIsEmpty", &Play::emptyItem, true},
    {"HastyTaps", &Play::tapHastily},
    {"ARestart", &Play::restartGame},
    {"ALongPause", &Play::takeTime},
    {"TwoCards", &Play::openTwoCards},
};
// clang-format on

std::vector<const Trouble*> troublesOf(const HoldingLesson& lesson)
{
    // Lessons without a group of items skip the five troubles marked for items and keep seven; the
    // others get all twelve. The list is thus never empty, which the modulo in onePerStep relies
    // on.
    std::vector<const Trouble*> fitting;
    for (const Trouble& trouble : troubles)
        if (!trouble.concernsItems || !lesson.items.empty()) fitting.push_back(&trouble);
    return fitting;
}

bool isPopUpMoving()
{
    const auto popUp = PopUpManners::topmost();
    return popUp && (popUp->hideStarted() || !popUp->canAcceptClicks());
}
}

// ---- The table ------------------------------------------------------------------------------------------------------

std::vector<LessonInTrouble> LessonInTrouble::all()
{
    // Steps start at WAITING, which is -1, so a lesson with 2 steps is met three times: waiting,
    // in step 0 and in step 1. Merge-x5 has items, which makes 3 * 12 = 36 rows.
    std::vector<LessonInTrouble> rows;
    for (const HoldingLesson& lesson : lessons)
        for (int step = WAITING; step < lesson.steps; ++step)
            for (const Trouble* trouble : troublesOf(lesson)) rows.push_back({&lesson, step, trouble});
    return rows;
}

std::vector<LessonInTrouble> LessonInTrouble::onePerStep()
{
    std::vector<LessonInTrouble> rows;
    for (const HoldingLesson& lesson : lessons)
        for (int step = WAITING; step < lesson.steps; ++step) {
            const auto fitting = troublesOf(lesson);
            // The number of rows so far decides whose turn it is. FirstLaunch fills rows 0 to 9,
            // so Merge-x5 starts with row 10 and gets 10 % 12 = 10, ALongPause. For a lesson
            // without items the same count is taken modulo 7.
            rows.push_back({&lesson, step, fitting[rows.size() % fitting.size()]});
        }
    return rows;
}

std::string LessonInTrouble::name() const
{
    std::string id = lesson->id;
    // GoogleTest takes only letters, digits and underscores in such names, and no name twice. So
    // dashes go, and the second run of Free-energy becomes Freeenergy2 to differ from the first.
    std::erase(id, '-');
    if (lesson->run > 1) id += std::to_string(lesson->run);
    return fmt::format("{}_{}_{}", id, step == WAITING ? "Waiting" : fmt::format("Step{}", step), trouble->name);
}

// ---- One row --------------------------------------------------------------------------------------------------------

void LessonTroubles::expectGameToGoOn(const LessonInTrouble& meeting)
{
    // A lesson that finds its items gone says so and ends.
    for (const char* part :
        {"No suitable move was found!", "Wrong merge result", "Cell was null", "Not found building!"})
        expectError(part);
    lesson = meeting.lesson;
    enterWorldOf(*lesson);

    const auto otherFlow = make<ManualSubjectContext>();
    // The scene must be blocked before begin(), or the lesson wouldn't queue behind the other
    // flow. The block is lifted only after the trouble has struck.
    if (meeting.step == LessonInTrouble::WAITING) scene()->block(otherFlow, "another flow");
    begin();
    if (meeting.step != LessonInTrouble::WAITING) reachStep(meeting.step);
    (this->*meeting.trouble->strike)();
    otherFlow->unsubscribeAll();
    playUntilFree();
    expectFreeGame();
    expectControl();
    expectMove();
}

void LessonTroubles::enterWorldOf(const HoldingLesson& lesson)
{
    const auto build = [](MergeCellContent& content) { content.tag = MergeCellContentTag::ConstructionDone; };
    legend['C'] = {"community-buildings:0", build};
    legend['F'] = {"chicken-animal-factory:6", build};
    legend['V'] = {"population-buildings:3"};
    legend['d'] = {"doctor-hero:0"};
    // With zones = 1 nothing is added, and 4 adds Fog-Zone-2, 3 and 4. The legend, the zones and
    // the level have to be set before playWithLessons enters the world.
    for (int zone = 2; zone <= lesson.zones; ++zone) openZones.push_back("Fog-Zone-" + std::to_string(zone));
    level = 5;
    playWithLessons({}, lesson.grid);
    if (!lesson.isOnSecondIsland) return;
    MergeWorldsManager::Instance().secondWorldLoad();
    wait(1);
    ASSERT_TRUE(waitForScene());
}

void LessonTroubles::begin()
{
    wait(1);
    TutorialManager::Instance().resetTutorial(lesson->id);
    // For run = 2 the lesson is marked as finished once, so that it begins as its second showing.
    // The reset comes first so that this count starts from nothing.
    for (int run = 1; run < lesson->run; ++run) TutorialManager::Instance().markAsFinished(lesson->id);
    runner().refreshTutorials(MergeMoveResult(MoveType::Unknown));
    lesson->start();
}

bool LessonTroubles::holdsPlayer()
{
    return TutorialManager::isTutorialActive() || runner().mechanicsInputHandler->enforcedMove;
}

void LessonTroubles::reachStep(int step)
{
    // The stored step alone isn't enough, because the trouble shall strike while the lesson holds
    // the player. A stored step beyond the wanted one counts as reached too.
    const auto isReached = [&] { return storedStep(lesson->id) >= step && holdsPlayer(); };
    ASSERT_TRUE(waitUntil(&holdsPlayer)) << "The lesson doesn't begin";
    for (int deeds = 0; deeds < mostDeedsInAStep && !isReached(); ++deeds) player.doOneThing();
    ASSERT_TRUE(isReached()) << player.lastDeeds();
    wait(1.2);
}

// A lesson that gives way may come again by itself.
void LessonTroubles::playUntilFree()
{
    for (int times = 0; times < timesItMayComeAgain; ++times) {
        player.forgetDeeds();
        player.clearTheView();
        // When nothing takes hold of the player during this wait, he is free; otherwise the next
        // round clears the view again. After five rounds the checks that follow decide.
        if (!waitUntil(&holdsPlayer, 3)) return;
    }
}

// ---- Afterwards -----------------------------------------------------------------------------------------------------

void LessonTroubles::expectControl()
{
    player.clearTheView();
    EXPECT_TRUE(player.hand.tapButton(as<MergeWorldSceneBase>(scene())->settingsButton->object()));
    EXPECT_TRUE(waitUntil([] { return static_cast<bool>(PopUpManners::topmost()); })) << "The HUD doesn't answer";
    player.clearTheView();

    const auto cameraAt = [] { return runner().userInput->cam()->object()->worldPosition(); };
    const Vector3 before = cameraAt();
    // The second drag happens only if the first left the camera where it was. They go from (960,
    // 540) to (1260, 690) and to (660, 390).
    for (const float way : {300.f, -300.f}) // One of them may lead beyond the island's border.
        if (cameraAt() == before) dragWithSecondButton({960, 540}, {960 + way, 540 + way / 2});
    EXPECT_NE(cameraAt(), before) << "The camera doesn't move";
}

// A pop-up or a lesson may come between the look and the move, so there are several tries.
void LessonTroubles::expectMove()
{
    for (int tries = 0; tries < triesToPlay; ++tries) {
        player.clearTheView();
        // The board is compared as printed text before and after the drag. A drag that the board
        // refuses, or that ends where it began, changes nothing and costs one try.
        const Glance before(runner());
        ASSERT_FALSE(before.things.empty());
        std::vector<MergePoint> ground;
        for (const auto& [point, cell] : runner().table->cells)
            if (!runner().mergeRules().isIgnoredPoint(point)) ground.push_back(point);
        player.hand.drag(before.things[dice() % before.things.size()].point(), ground[dice() % ground.size()]);
        if (Glance(runner()).print() != before.print()) return;
    }
    FAIL() << "The board takes no move. " << player.lastDeeds();
}

// ---- The troubles ---------------------------------------------------------------------------------------------------

void LessonTroubles::leaveCells(int count)
{
    // It only fills and never makes room, so a board with fewer free cells than count stays as it
    // is. The loop counts anew after each filler and ends only because fillers take up cells.
    const MergeItem* filler = ItemListBuilder::getItem("gold-item", 0);
    while (Glance(runner()).freeCells > count)
        runner().mergeMechanics->produceFlyBonusItems({}, filler, MoveType::FlyBonusProduceItems);
}

// The one that the screen points at, or the first.
Own<MergeCell> LessonTroubles::itemOfLesson() const
{
    // Gives null when the group has no unblocked cell on the board, so each caller has to ask
    // before it uses the result.
    auto cells = runner().mergeMechanics->getCellsOccupiedByGroup(lesson->items);
    std::erase_if(cells, [](const auto& cell) { return runner().mergeRules().isBlockedContent(cell); });
    const auto hint = ScreenHint::read();
    for (const auto& cell : cells)
        if (hint && hint->from == cell->coordinates) return cell;
    return cells.empty() ? nullptr : cells.front();
}

void LessonTroubles::takeItemAway()
{
    const auto cell = itemOfLesson();
    if (!cell) return;
    runner().mergeMechanics->destroyItem(cell);
    runner().mergeMechanics->onMoveMade(MergeMoveResult::createForCell(MoveType::CellDeleteContent, cell));
}

// As if the player's last drag landed only now.
void LessonTroubles::dropLate(MergePoint from, MergePoint to)
{
    MergeMechanicsInputHandler& input = *runner().mechanicsInputHandler;
    // The enforced move is taken out for the moment of the drop, so the drop isn't measured
    // against it. Put back, it may still ask for an item that has moved away.
    const auto enforced = std::exchange(input.enforcedMove, std::nullopt);
    input.triggerDrop(from, to);
    input.enforcedMove = enforced;
}

void LessonTroubles::moveItem()
{
    const auto cell = itemOfLesson();
    if (!cell) return;
    const auto target = runner().mergeMechanics->findNearestFreeCell(cell->coordinates, cell->content()->item->size);
    if (target) dropLate(cell->coordinates, target->coordinates);
}

void LessonTroubles::mergeItem()
{
    const auto cell = itemOfLesson();
    if (!cell) return;
    // The first partner that the input handler accepts as a merge is taken. When the group has
    // none, the item is removed instead, since for the lesson it is gone either way.
    for (const auto& partner : runner().mergeMechanics->getCellsOccupiedByGroup(lesson->items))
        if (runner().mechanicsInputHandler->getMergeMoveInfo(cell->coordinates, partner->coordinates, true))
            return dropLate(cell->coordinates, partner->coordinates);
    takeItemAway(); // Into something else.
}

void LessonTroubles::letItemRest()
{
    // Emptying comes first because it reports a move; the time is set after that report has run.
    // The item is looked up again, as the report may have changed the board.
    emptyItem();
    if (const auto cell = itemOfLesson()) cell->content()->lastItemRespawn = BackendTime::Now() + MergeItem::hours(1);
}

void LessonTroubles::emptyItem()
{
    const auto cell = itemOfLesson();
    if (!cell) return;
    cell->content()->remainingItems = 0;
    runner().mergeMechanics->onMoveMade(MergeMoveResult::createForCell(MoveType::productionLogicProduceContent, cell));
}

void LessonTroubles::tapHastily()
{
    constexpr double patience = 8, pause = 0.05; // In seconds.
    if (const auto hint = ScreenHint::read()) hint->follow(*this);
    // A look every 0.05 seconds for 8 seconds makes about 160 rounds, some ten of them in the half
    // second in which a pop-up moves.
    for (double waited = 0; waited < patience; waited += pause) {
        if (isPopUpMoving()) tapAButton();
        wait(pause);
        if (const auto hint = ScreenHint::read(); hint && !isPopUpMoving()) hint->follow(*this);
    }
}

void LessonTroubles::tapAButton()
{
    // Draws from the buttons of all scenes, not just those of the pop-up. When no camera draws the
    // chosen one's layer, the call taps nothing.
    const auto buttons = SceneTree::componentsInScenes<Button>();
    const auto button = buttons[dice() % buttons.size()]->object();
    if (Camera::drawing(button->layer())) tap(Spot(button).point);
}

void LessonTroubles::openTwoCards()
{
    std::vector<Ref<InfoPopUp>> cards;
    // The cards arrive through a callback that writes to the local list, so the method has to wait
    // for both before it hides the first.
    for (int count = 0; count < 2; ++count)
        InfoPopUp::createPopUp(scene(), [&](Ref<InfoPopUp> card) { cards.push_back(card); });
    ASSERT_TRUE(waitUntil([&] { return cards.size() == 2; }));
    for (const auto& card : cards) {
        wait(1);
        card->hide();
    }
}

void LessonTroubles::restartGame()
{
    // The test object outlives the game, so lesson and the dice keep their state, while the game
    // has to go on from what it stored.
    killGame();
    playOn();
}

}
