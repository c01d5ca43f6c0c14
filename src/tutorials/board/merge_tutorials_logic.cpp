/*
 * Reacts to each finished move on the board. onMoveEnd tells the listeners first, then arms the
 * triggers of the current table, and at last walks through that table's chain, if a tutorial may
 * start at all. When the chain doesn't hold them back, the runner is told to display its in-game
 * routes. The tables hold only function pointers, and whether a tutorial's turn has come is asked
 * of the tutorial itself each time. The HUD's help goes past all this and starts its tutorials
 * directly.
 */
#include "tutorials/board/merge_tutorials_logic.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/tables/merge_table_features.h"
#include "board/tables/table_ids.h"
#include "data/storage/key_value_reader.h"
#include "engine/core/enum_name.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/direct/tutorial_on_experience_click.h"
#include "tutorials/direct/tutorial_on_experience_click_second.h"
#include "tutorials/direct/tutorial_population_second.h"
#include "tutorials/direct/tutorial_ui_arrow.h"
#include "tutorials/features/tutorial_animal_factory.h"
#include "tutorials/features/tutorial_arrow_hint.h"
#include "tutorials/features/tutorial_bonus_worker.h"
#include "tutorials/features/tutorial_community_building.h"
#include "tutorials/features/tutorial_discovery.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/onboarding/tutorial_extra_island.h"
#include "tutorials/onboarding/tutorial_first_launch.h"
#include "tutorials/onboarding/tutorial_first_produce_items.h"
#include "tutorials/onboarding/tutorial_hero_items.h"
#include "tutorials/onboarding/tutorial_merge_x5.h"
#include "tutorials/onboarding/tutorial_mine.h"
#include "tutorials/onboarding/tutorial_orders.h"
#include "tutorials/onboarding/tutorial_second_produce_items.h"
#include "tutorials/onboarding/tutorial_super_tape.h"
#include "tutorials/population/tutorial_first_launch_second_world.h"
#include "tutorials/population/tutorial_population.h"
#include "tutorials/population/tutorial_population_arrows.h"
#include "tutorials/population/tutorial_population_second_arrows.h"
#include "tutorials/triggered/tutorial_daily_objectives.h"
#include "tutorials/triggered/tutorial_free_chest.h"
#include "tutorials/triggered/tutorial_free_energy.h"
#include "tutorials/triggered/tutorial_new_world.h"
#include "tutorials/triggered/tutorial_new_world_remember.h"
#include "tutorials/triggered/tutorial_object_delivery.h"
#include "tutorials/triggered/tutorial_pending_content.h"
#include "tutorials/triggered/tutorial_royal_bundle.h"
#include "tutorials/triggered/tutorial_workers.h"
#include "world/composition/merge_world_scene_base.h"

#include <fmt/format.h>

#include <initializer_list>

namespace quarrytide {

namespace {
// Plain function pointers let tutorials without a common base stand in one table. holdsBackRoutes
// becomes the answer of startFirstOf when this link is the one that started.
struct ChainLink {
    bool (*canStartTutorial)();
    void (*startTutorial)(bool onStart);
    bool holdsBackRoutes;
};

template <class Tutorial>
constexpr ChainLink chained(bool holdsBackRoutes = true)
{
    // The lambda captures nothing, so it turns into the plain pointer that ChainLink wants.
    const auto start = [](bool onStart) {
        Tutorial::tutorialId()->startsOnlyIf(&Tutorial::canStartTutorial);
        // Some tutorials want to know about onStart and others take no argument. The compiler
        // picks the call that fits, and for the latter onStart is dropped.
        if constexpr (requires { Tutorial::startTutorial(onStart); })
            Tutorial::startTutorial(onStart);
        else
            Tutorial::startTutorial();
    };
    return {&Tutorial::canStartTutorial, start, holdsBackRoutes};
}

// The condition is asked again after every move, so it also has to say no when arming once more
// would be wrong.
struct TutorialTrigger {
    bool (*canSetTrigger)();
    void (*createTutorialTrigger)();
};

template <class Tutorial>
constexpr TutorialTrigger triggered()
{
    return {&Tutorial::canSetTrigger, &Tutorial::createTutorialTrigger};
}

// In a chain, the first tutorial whose condition holds starts, and the later ones wait for another move.
// clang-format off
const std::initializer_list<ChainLink> mainChain = {
    chained<Tutorial_FirstLaunch>(),
    chained<Tutorial_FirstProduceItems>(),
    chained<Tutorial_Orders>(),
    chained<Tutorial_SecondProduceItems>(),
    chained<Tutorial_MergeX5>(),
    chained<Tutorial_SuperTape>(),
    chained<Tutorial_HeroItems>(),
    chained<Tutorial_Mine>(),
    chained<Tutorial_ExtraIsland>(),
    chained<Tutorial_CommunityBuilding>(),
    chained<Tutorial_BonusWorker>(),
    chained<Tutorial_Discovery>(),
    chained<Tutorial_Population>(),
    chained<Tutorial_PopulationArrows>(),
    chained<Tutorial_AnimalFactory>(/* holdsBackRoutes */ false),
};

// Both links hold back the routes, as is the default of chained. The list's elements live as long
// as the list itself, so handing it on by value copies no links.
const std::initializer_list<ChainLink> secondChain = {
    chained<Tutorial_FirstLaunchSecondWorld>(),
    chained<Tutorial_PopulationSecondArrows>(),
};

// Unlike in a chain, one trigger doesn't keep out the next: all whose condition holds are armed in
// the same pass, from top to bottom.
const std::initializer_list<TutorialTrigger> mainTriggers = {
    triggered<Tutorial_FreeChest>(),
    triggered<Tutorial_FreeEnergy>(),
    triggered<Tutorial_Workers>(),
    triggered<Tutorial_ArrowHint>(),
    triggered<Tutorial_PendingContent>(),
    triggered<Tutorial_ObjectDelivery>(),
    triggered<Tutorial_DailyObjectives>(),
    triggered<Tutorial_NewWorld>(),
    triggered<Tutorial_RoyalBundle>(),
    triggered<Tutorial_NewWorldRemember>(),
};

// Both stand in the main table too, so their conditions are asked on either board.
const std::initializer_list<TutorialTrigger> secondTriggers = {
    triggered<Tutorial_RoyalBundle>(),
    triggered<Tutorial_DailyObjectives>(),
};
// clang-format on

bool startFirstOf(std::initializer_list<ChainLink> chain, bool onStart)
{
    for (const ChainLink& link : chain) {
        if (!link.canStartTutorial()) continue;
        link.startTutorial(onStart);
        // A tutorial that gave up on the spot may do so after every move. It mustn't keep the later ones away for good.
        if (link.canStartTutorial()) continue;
        // The condition no longer holds after the start, which is taken as the sign that the
        // tutorial is under way. For Tutorial_AnimalFactory the answer is false: it has started,
        // and the routes are displayed all the same.
        return link.holdsBackRoutes;
    }
    // Also reached when each tutorial that was started gave up at once.
    return false;
}

void armAll(std::initializer_list<TutorialTrigger> triggers)
{
    for (const TutorialTrigger& trigger : triggers)
        if (trigger.canSetTrigger()) trigger.createTutorialTrigger();
}

bool mainCheckTutorialsConditions(bool onStart)
{
    return startFirstOf(mainChain, onStart);
}

bool secondCheckTutorialsConditions(bool onStart)
{
    return startFirstOf(secondChain, onStart);
}

void mainCheckTutorialsTriggers()
{
    // The switch is read at every pass, so a change counts from the next move on. Triggers that
    // are already armed aren't taken back here.
    if (!TutorialManager::disableTutorials().value()) armAll(mainTriggers);
}

void secondCheckTutorialsTriggers()
{
    armAll(secondTriggers);
}

const Vector3 BELOW_HUD_BUTTON{0, -75, 0};

Ref<MergeWorldSceneBase> openWorld()
{
    // Each test guards the next: the active scene may be of another kind, or its manager may be
    // missing or not open yet. Callers get null for all of these.
    const auto world = as<MergeWorldSceneBase>(GameScene::activeScene());
    return world && world->manager && world->manager->isOpen() ? world : nullptr;
}

void logFinishedMove(const MergeMoveResult& result)
{
    // A move may end without a cell or content, and its place in the line then stays empty.
    logInfo(fmt::format("[MergeMove] move finished <{}>, Cell={}, Item={}", enumName(result.moveType),
        result.lastCell ? result.lastCell->coordinates.ToString() : "",
        result.lastContent ? result.lastContent->item->serializeId() : ""));
}
}

void MergeTutorialsLogic::made()
{
    // lastMove already holds a value when we subscribe. Without skipInitial that value would be
    // handled as a move just made.
    mergeMechanics().lastMove.subscribe(
        gameRunner->gameRunnerContext, [this](const MergeMoveResult& move) { onMoveEnd(move, false); },
        /* skipInitial */ true);
}

void MergeTutorialsLogic::onMoveEnd(const MergeMoveResult& result, bool onStart)
{
    // With the board closed, the listeners of signalOnMoveEnd don't hear of the move either.
    if (!isBoardOpen()) return;
    logFinishedMove(result);
    signalOnMoveEnd.emit(result);
    checkTutorialsTriggers();
    // Asked only now, since a listener may just have ended or begun a tutorial. While one is
    // active, neither the chain nor the routes get their turn.
    if (canStartTutorial() && !checkTutorialsConditions(onStart)) gameRunner->signalDisplayInGameRoutes.emit();
}

bool MergeTutorialsLogic::canStartTutorial() const
{
    return areTutorialAllowed && !TutorialManager::isTutorialActive() && gameRunner->features().mainTutorials;
}

void MergeTutorialsLogic::checkTutorialsTriggers()
{
    // This comes before canStartTutorial is asked, so triggers are armed even while a tutorial is
    // active. A table with another id has none.
    const std::string tableId = gameRunner->currentTableId();
    if (tableId == MAIN_TABLE_ID) mainCheckTutorialsTriggers();
    if (tableId == SECOND_TABLE_ID) secondCheckTutorialsTriggers();
}

bool MergeTutorialsLogic::checkTutorialsConditions(bool onStart)
{
    // False here means that nothing has started, so onMoveEnd goes on to the routes.
    if (!gameRunner->tableRenderer() || !openWorld()) return false; // The loading scene may lie before the board.
    const std::string tableId = gameRunner->currentTableId();
    if (tableId == MAIN_TABLE_ID) return mainCheckTutorialsConditions(onStart);
    return tableId == SECOND_TABLE_ID && secondCheckTutorialsConditions(onStart);
}

// ---- Help on demand -------------------------------------------------------------------------------------------------

void MergeTutorialsLogic::showPopulationTutorial() const
{
    // A tap asks for help outright, so neither canStartTutorial nor the tutorial's own condition
    // is asked here.
    const std::string tableId = gameRunner->currentTableId();
    if (tableId == MAIN_TABLE_ID) Tutorial_Population::startTutorial();
    if (tableId == SECOND_TABLE_ID) Tutorial_PopulationSecond::startTutorial();
}

void MergeTutorialsLogic::showExperienceTutorial() const
{
    const std::string tableId = gameRunner->currentTableId();
    if (tableId == MAIN_TABLE_ID) Tutorial_OnExperienceClick::startTutorial();
    if (tableId == SECOND_TABLE_ID) Tutorial_OnExperienceClickSecond::startTutorial();
}

void MergeTutorialsLogic::showPopulationArrow()
{
    // The button belongs to the world's HUD, so there must be an open world before it can be
    // pointed at.
    if (const auto world = openWorld())
        Tutorial_UIArrow::startTutorial(world->populationButton()->object(), BELOW_HUD_BUTTON);
}

void MergeTutorialsLogic::showCrystalsArrow()
{
    if (const auto world = openWorld())
        Tutorial_UIArrow::startTutorial(world->crystalsButton()->object(), BELOW_HUD_BUTTON);
}

}
