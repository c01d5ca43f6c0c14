/*
 * Runs the board editor on top of an ordinary map scene. A reload destroys the old world, loads
 * the map, strips parts from its clouds, puts an editor on each cell and then lets the editors
 * draw. The steps share no list of cells: each one searches the open scenes for the components it
 * needs, so their order matters. The picks live in the cell editors, and getItemsOnMapInfo()
 * gathers them from there when the layout is wanted.
 */
#include "devtools/spare/table_editor_root.h"

#include "board/model/items_list.h"
#include "board/tables/table_ids.h"
#include "board/view/iso_merge_cell.h"
#include "devtools/spare/world_item_on_table_editor.h"
#include "devtools/spare/world_item_on_table_viewer.h"
#include "engine/core/waits.h"
#include "engine/scene/scene_tree.h"
#include "engine/scene/scenes.h"
#include "engine/ui/sprite.h"
#include "runtime/util/scope_exit.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/cloud_item.h"
#include "world/board_view/tiles.h"
#include "world/composition/map_scene.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/merge_world_root.h"
#include "world/iso/camera_border_debug.h"
#include "world/iso/iso_input.h"

#include <fmt/format.h>

namespace quarrytide {

// The main board is the map to edit at first. To edit another one, worldScene must be changed
// before the reload.
void TableEditorRoot::layOut(Ref<SceneObject> root)
{
    const auto editor = root->addComponent<TableEditorRoot>();
    editor->allMergeItemsTemplate = Template(AllMergeItemsRendering::TEMPLATE);
    editor->tableItemViewerTemplate = Template(WorldItemOnTableViewer::TEMPLATE);
    editor->worldScene = MapScene::nameOf(MAIN_TABLE_ID);
}

// The first map found decides, and the result is empty while no map is loaded. The old world
// therefore has to go before a new one is asked for its id.
std::string TableEditorRoot::tableId() const
{
    const auto tiles = SceneTree::componentsInScenes<Tiles>();
    return tiles.empty() ? "" : tiles.front()->mapId;
}

Ref<AllMergeItemsRendering> TableEditorRoot::mergeItemsRendering() const
{
    return allMergeItemsTemplate.component<AllMergeItemsRendering>();
}

void TableEditorRoot::showLog(const std::string& text) const
{
    if (showDebugLog) logWarning(text);
}

// ---- Preparing the board ------------------------------------------------------------------------------------------

Task<> TableEditorRoot::ReloadGeneralWorldTable()
{
    // Both checks and the flag come before the first co_await, so a second call made while this
    // one is suspended returns at once.
    if (isWorldLoadInProcess || worldScene.empty()) co_return;
    isWorldLoadInProcess = true;
    // The flag is reset on each way out, also after an exception. If it stayed set, no later
    // reload would start.
    const ScopeExit done([this] { isWorldLoadInProcess = false; });
    try {
        showLog("Start load world async");
        destroyOldWorld();
        co_await loadMergeLocation();
        co_await nextFrame();
        clearTiles();
        // This needs the loaded tiles, which give the table id. It must also come before
        // UpdateVisualAllItemsState(), which would find no editors to update.
        addTableInfoOnTiles();
        SetAllCouldAlpha();
        co_await LoadItemsState();
        UpdateVisualAllItemsState();
        showLog("Load world async - Done");
    } catch (const std::exception& error) {
        // A failed step ends the reload here. What the earlier steps did is kept, so the board may
        // be half prepared until the next reload.
        logException(error);
    }
}

void TableEditorRoot::destroyOldWorld() const
{
    showLog("Start destroy old world");
    for (const auto& world : SceneTree::componentsInScenes<MergeWorldRoot>()) world->object()->destroy();
    showLog("Destroy old world - Done");
}

Task<> TableEditorRoot::loadMergeLocation()
{
    const auto world = (co_await Scenes::load(worldScene).done())->component<MergeWorldRoot>();
    // A map that is open on its own brings a camera, which would start over the sea.
    if (world->debugRenderer)
        world->debugRenderer->isoInput->setCameraStartPosition(
            world->tiles->getCells().at(0)->object()->worldPosition());
}

void TableEditorRoot::tryDestroyComponent(const Ref<Component>& component)
{
    // An object needn't have each of the components that clearTiles() asks for, so an empty
    // reference is passed over.
    if (component) component->destroy();
}

void TableEditorRoot::clearTiles() const
{
    showLog("Start clear tiles");
    for (const auto& cloud : SceneTree::componentsInScenes<CloudItem>()) {
        // Only these components go. The cloud itself and its sprite must stay, because
        // SetAllCouldAlpha() works on them afterwards.
        tryDestroyComponent(cloud->object()->component<UTweenManager>());
        tryDestroyComponent(cloud->object()->component<UTweenable>());
        tryDestroyComponent(cloud->object()->component<StateLayout>());
    }
    // These two share their objects with the view and the camera's markers.
    for (const auto& assets : SceneTree::componentsInScenes<BasicAnimationAssets>()) tryDestroyComponent(assets);
    for (const auto& border : SceneTree::componentsInScenes<CameraBorderDebug>()) tryDestroyComponent(border);
    showLog("Clear tiles - Done");
}

void TableEditorRoot::addTableInfoOnTiles() const
{
    showLog("Start add TableInfo on tiles");
    const std::string table = tableId();
    for (const auto& cell : SceneTree::componentsInScenes<IsoMergeCell>()) {
        // The editor must sit on the same object as the cell, since it finds its IsoMergeCell
        // there.
        const auto editor = cell->object()->addComponent<WorldItemOnTableEditor>();
        editor->mergeItemsRendering = mergeItemsRendering();
        editor->tableItemViewerTemplate = tableItemViewerTemplate;
        editor->init(table);
    }
    showLog("Add TableInfo on tiles - Done");
}

void TableEditorRoot::SetAllCouldAlpha() const
{
    showLog("Start set all could alpha");
    for (const auto& cloud : SceneTree::componentsInScenes<CloudItem>()) {
        cloud->cloudSprite->setEnabled(true); // In the game, resting fog is painted into the ground instead.
        // Only the alpha changes and the tint is kept. At 0.25, three quarters of what lies under
        // a cloud still shows through.
        cloud->cloudSprite->color.a = cloudsAlpha;
    }
    showLog("Set all could alpha - Done");
}

// The editor starts from an empty board, and reads no layout that exists.
Task<> TableEditorRoot::LoadItemsState()
{
    showLog("Start load items state");
    showLog("Load items state - Done");
    // The co_return makes this a coroutine. Without it, the function would have to build and
    // return a Task itself.
    co_return;
}

// ---- The picks ----------------------------------------------------------------------------------------------------

std::vector<Ref<WorldItemOnTableEditor>> TableEditorRoot::cellEditors()
{
    return SceneTree::componentsInScenes<WorldItemOnTableEditor>();
}

void TableEditorRoot::UpdateVisualAllItemsState()
{
    for (const auto& cell : cellEditors()) cell->UpdateVisualItemOnCell();
}

void TableEditorRoot::validateAllCells()
{
    for (const auto& cell : cellEditors()) {
        if (cell->empty || ItemListBuilder::getItem(cell->groupId, cell->itemLevel)) continue;
        // Only the flag changes. The group and level keep the unknown pick, which the message
        // below prints, and the cell's next update removes its viewer.
        cell->empty = true;
        logError(fmt::format(
            "Try save not Empty cell ({}:{}) with null item (GroupId: {} / ItemLevel: {}) Cell set to Empty",
            cell->point.x, cell->point.y, cell->groupId, cell->itemLevel));
    }
}

// The picks are taken as they are, so validateAllCells() should run first if unknown items must
// not get in. Each cell's point is filled in by its visual update, so the cells must have been
// updated at least once.
ItemsOnMapInfo TableEditorRoot::getItemsOnMapInfo() const
{
    ItemsOnMapInfo layout;
    layout.mapId = tableId();
    for (const auto& cell : cellEditors())
        if (cell->notEmpty()) layout.itemOnTableInfos.push_back(cell->getGetItemInfo());
    return layout;
}

}
