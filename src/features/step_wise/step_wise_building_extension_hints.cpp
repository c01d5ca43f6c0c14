/*
 * Leads the player from a factory to something on the board that helps to supply it. The hints are
 * tried from the nearest to the farthest: the item just below the top of the factory's chain,
 * lower items of that chain, then the groups connected as source and as mine. Each of them ends in
 * pointAtFirst, which looks for an item on the board, and the first one found gets the camera, the
 * arrow and the toast.
 */
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_item_group.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/translations/translation.h"
#include "features/step_wise/step_wise_building_extension.h"
#include "shell/scenes/game_scene.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/brief_arrow.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/iso/isometric.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {

// With a top level of 5 this is the item of level 4. The level of the building itself plays no
// part, and an unknown group gives no item.
ItemRef secondLastItemOf(const MergeItem& building)
{
    const MergeItemGroup* group = ItemListBuilder::getGroup(building.groupId);
    return group ? group->getItemWithLevel(group->getMaxLevel() - 1) : ItemRef();
}

// A factory may have no connected group. The null is passed on, and showHintWithMessage turns it
// into false.
const MergeItemGroup* connectedGroup(const std::string& groupId)
{
    return groupId.empty() ? nullptr : ItemListBuilder::getGroup(groupId);
}

}

void StepWiseBuildingExtension::onPointerClick(const Own<MergeCell>& buildingCell)
{
    using Self = StepWiseBuildingExtension;
    // The order is the priority. A method that returns true has already shown its hint, so the
    // loop must stop there or several hints would appear for one click.
    static constexpr std::array findHintMethods{&Self::canShowSecondLastItemHint, &Self::canShowGroupItemsHint,
        &Self::canShowGroupSourceHint, &Self::canShowMineHint};

    const auto building = contentOf(buildingCell);
    if (!building) return;
    for (const auto findHint : findHintMethods)
        if ((this->*findHint)(*building->item)) return;
}

bool StepWiseBuildingExtension::canShowSecondLastItemHint(const MergeItem& building)
{
    const ItemRef wanted = secondLastItemOf(building);
    return wanted
        && pointAtFirst(wanted,
            Translation::_("Drag an {item} into the platform", {{"item", Translation::_(wanted->displayName)}}));
}

bool StepWiseBuildingExtension::canShowGroupItemsHint(const MergeItem& building)
{
    // The item is only needed for the message, as the goal of the merging. The search starts at
    // its level too, but when the hint before this one has failed, it is not on the board and a
    // lower item is found.
    const ItemRef wanted = secondLastItemOf(building);
    return wanted
        && showHintWithMessage(ItemListBuilder::getGroup(building.groupId),
            Translation::_("Keep merge to get {item}", {{"item", Translation::_(wanted->displayName)}}));
}

bool StepWiseBuildingExtension::canShowGroupSourceHint(const MergeItem& building)
{
    // Unlike the two hints above, this one looks in another group, so its text names no item.
    return showHintWithMessage(
        connectedGroup(building.connectedSourceGroupId), Translation::_("Remove to take needed resources"));
}

bool StepWiseBuildingExtension::canShowMineHint(const MergeItem& building)
{
    return showHintWithMessage(
        connectedGroup(building.connectedMineGroupId), Translation::_("Mine to take needed resources"));
}

bool StepWiseBuildingExtension::showHintWithMessage(const MergeItemGroup* group, const std::string& message)
{
    if (!group) return false;
    // Higher levels come first, as they need fewer merges. With a top level of 5 the levels 4, 3,
    // 2, 1 and 0 are tried, and the top one is left out.
    for (int level = group->getMaxLevel() - 1; level >= 0; --level)
        if (pointAtFirst(group->getItemWithLevel(level), message)) return true;
    return false;
}

bool StepWiseBuildingExtension::pointAtFirst(const MergeItem* item, const std::string& message)
{
    const std::vector<MergePoint> places = gameRunner->tableController->getItemLocations(item);
    // Only the first place counts. If its cell turns out to be empty, the item is taken as not
    // found and the next level or hint gets its turn.
    const auto cell = places.empty() ? nullptr : gameRunner->getCell(places.front());
    if (!contentOf(cell)) return false;

    showArrow(cell);
    showToast(message, gameRunner->getCellContentRendererDepth(cell->content()));
    return true;
}

void StepWiseBuildingExtension::showArrow(const Own<MergeCell>& cell)
{
    // The arrow hangs on the view of the content, so without one the camera stays where it is as
    // well.
    const auto view = contentOf(cell) ? gameRunner->getCellContentRenderer(cell->content()) : nullptr;
    if (!view) return;
    moveCamera(cell);
    BriefArrow::pointAt(view, ArrowType::ItemWithoutPointer, HIDE_AFTER_USE_SECONDS);
}

void StepWiseBuildingExtension::showToast(const std::string& text, int depth)
{
    GameScene::activeScene()->showToast(
        ToastConfig{.text = text, .displayMode = DisplayMode::OneAtTime, .depth = depth});
}

void StepWiseBuildingExtension::moveCamera(const Own<MergeCell>& cell) const
{
    // The board gives an iso position while the camera wants a screen position, hence the
    // conversion.
    const Vector3 place = gameRunner->tableRenderer()->getCellIsoPosition(cell->coordinates);
    gameRunner->userInput->setCameraPosition(Isometric::IsoToScreen(place), true);
}

}
