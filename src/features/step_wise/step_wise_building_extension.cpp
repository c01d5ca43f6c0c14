/*
 * Decides what becomes of an item dropped on a factory. checkContentsForStepWise says whether the
 * two belong together; tryToBuild then books the item on the open requirements or, when there are
 * none, passes it to tryToUpdate, which counts it towards the level. updateStepWiseBuilding fills
 * an empty list of requirements, and so decides which of the two ways the next delivery takes.
 */
#include "features/step_wise/step_wise_building_extension.h"

#include "board/controllers/i_orders_controller.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

StepWiseBuildingExtension& StepWiseBuildingExtension::of(const MergeGameRunner& runner)
{
    return *runner.getLogicExtension<StepWiseBuildingExtension>(FeatureId::StepWiseBuilding);
}

bool StepWiseBuildingExtension::checkContentsForStepWise(
    const Own<MergeCellContent>& chargeContent, const Own<MergeCell>& buildingCell)
{
    const auto building = contentOf(buildingCell);
    // The factory's own item is turned away, although it shares the group that is compared below.
    if (!building || !chargeContent || building->item->Equals(chargeContent->item)) return false;
    if (!MergeRules::hasStepWiseUpdate(building->item) || MergeRules::isBlockedContent(building)) return false;
    if (MergeRules::isBubbleContent(chargeContent)) return false; // It isn't paid for yet.

    // An item without building logic has nothing to construct, so it passes as finished.
    const auto isUnfinished = [](const Own<MergeCellContent>& content) {
        return MergeRules::hasBuildingLogic(content) && !MergeRules::isBuildingConstructed(content);
    };
    return !isUnfinished(building) && !isUnfinished(chargeContent)
        && building->item->groupId == chargeContent->item->groupId;
}

bool StepWiseBuildingExtension::tryToBuild(
    const Own<MergeCellContent>& chargeContent, const Own<MergeCell>& buildingCell)
{
    using Requirements = MergeItemRequirementExtensions;
    if (!checkContentsForStepWise(chargeContent, buildingCell)) return false;

    const auto building = contentOf(buildingCell);
    // A reference, so that the delivery is counted in the building's own list and not in a copy.
    auto& required = building->requiredItems;
    // A completed list stays filled, so it has to be treated like an empty one.
    if (required.empty() || Requirements::isRequirementComplete(required))
        return tryToUpdate(chargeContent, buildingCell);
    // An item that can't be added is refused before anything is redrawn.
    if (!Requirements::addOneItem(required, *chargeContent->item)) return false;

    MergeAnimationsLogic& animations = *gameRunner->animationsLogic;
    // The delivery that completes the list also resets the tag and the respawn time. Both are set
    // before the alpha is updated, so that the building is drawn from its new state.
    if (Requirements::isRequirementComplete(required)) {
        building->tag = MergeCellContentTag::None;
        building->lastItemRespawn = BackendTime::Unknown;
        animations.updateBuildingAlpha(building, gameRunner->getCellContentRenderer(building));
    }
    animations.updateWidgetForItemsWithStepWiseLogic(buildingCell);
    animations.showSelectionAnimation(buildingCell);
    return true;
}

bool StepWiseBuildingExtension::tryToUpdate(
    const Own<MergeCellContent>& chargeContent, const Own<MergeCell>& buildingCell)
{
    // The level is the business of the orders controller. A board without one only gets the
    // refresh.
    if (const auto orders = gameRunner->getController<IOrdersController>())
        orders->updateFactoryLevel(buildingCell->content(), chargeContent);
    // The cell is looked up again after the level change, so that the refresh works on what the
    // board holds now.
    gameRunner->triggerFeatureOnCellUpdated(gameRunner->getCell(buildingCell->coordinates));
    return true;
}

void StepWiseBuildingExtension::updateStepWiseBuilding(const Own<MergeCell>& buildingCell)
{
    const auto building = contentOf(buildingCell);
    if (!building || !MergeRules::hasStepWiseBuildingLogic(building->item)) return;

    // A list that is already there is kept, even when it is complete, or a refresh would wipe out
    // the deliveries counted so far.
    if (building->requiredItems.empty())
        building->requiredItems = building->item->requiredItems->getItemsToCharge(*building);
    if (building->idleBehaviourInfo.canShowStepWiseOverlayWidget)
        gameRunner->animationsLogic->updateWidgetForItemsWithStepWiseLogic(buildingCell);
}

}
