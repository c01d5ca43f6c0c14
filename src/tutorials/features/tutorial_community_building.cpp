/*
 * Explains a finished community building in two steps: a message, then the building's pop-up with
 * an arrow at its open button. The second step clicks the building itself, and the listener it
 * registered beforehand receives the pop-up and attaches the arrow. From then on the step's end
 * depends on the button, whose click moves the tutorial on.
 */
#include "tutorials/features/tutorial_community_building.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "board/game/merge_production_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/waits.h"
#include "features/work/item_timer.h"
#include "popups/contents/content_overview_pop_up.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_CommunityBuilding::tutorialId()
{
    return TutorialManager::Instance().TutorialCommunityBuilding;
}

Own<MergeCell> Tutorial_CommunityBuilding::buildingCell()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    if (!runner) return nullptr;

    const MergeItem* item = ItemListBuilder::getItem("community-buildings", 0);
    // Each finished building overwrites the previous one: with locations A, B and C, of which A
    // and B are finished, B is returned. The result stays null when none is.
    Own<MergeCell> found;
    for (const MergePoint point : runner->tableController->getItemLocations(item))
        if (const auto cell = runner->getCell(point); runner->mergeRules().isBuildingConstructed(cell)) found = cell;
    return found;
}

Task<> Tutorial_CommunityBuilding::showInfoPopUp()
{
    showNextMessage(CommunityBuildingTutorialInfos::ShowInfoPopUp, true, dimScreen(stepContext()));
    co_return;
}

// A tap of the player's may have opened such a pop-up just before the lesson began. Until he has closed it, no other
// opens.
Task<> Tutorial_CommunityBuilding::showCollectPopUp()
{
    showNextMessage(CommunityBuildingTutorialInfos::None);
    while (ContentOverviewPopUp::isActive()) co_await inStep(nextFrame());

    // A building that rests opens no pop-up, and the step would wait for ever.
    const auto cell = buildingCell();
    if (!cell || ItemTimer::runs(*cell->content())) co_return skip();

    // The listener has to be registered before triggerClick, since that click is what opens the
    // pop-up, and a signal sent earlier would go unheard.
    gameRunner().mergeProductionLogic->onContentOverviewPopUpOpened.AddListener(
        stepContext(), [this](Ref<ContentOverviewPopUp> popUp) { attachArrowToCollectButton(popUp); });
    gameRunner().mechanicsInputHandler->triggerClick(cell->coordinates);
}

void Tutorial_CommunityBuilding::attachArrowToCollectButton(Ref<ContentOverviewPopUp> popUp)
{
    common().appendUIArrowToTarget(stepContext(), popUp->openButton->object(), {150, 0, 0}, -90, 145);
    popUp->openButton->signalOnClick.AddListener(stepContext(), [this] { moveToNextStep(); });
    // Closing the pop-up without using the button would leave the step waiting for a click that
    // can't come.
    popUp->canBeClosed = false;
}

}
