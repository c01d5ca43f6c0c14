#pragma once

#include "board/model/merge_point.h"
#include "engine/core/task.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

#include <string>
#include <vector>

namespace quarrytide {

class AllMergeItemsRendering;
class WorldItemOnTableEditor;
struct ItemsOnMapInfo;

// A tool for laying out the items with which a board starts. It loads a map scene, takes from it what only a running
// game needs, and gives each cell an editor.
class TableEditorRoot final : public Component {
public:
    static constexpr auto SCENE = "TableEditor";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Template allMergeItemsTemplate, tableItemViewerTemplate;
    std::string worldScene; // The name of the map scene to edit.
    bool showDebugLog = false;
    float cloudsAlpha = 0.25f;
    MergePoint CellToSelect;

    bool isWorldLoadInProcess = false;

    std::string tableId() const; // The id of the map that is loaded.
    Ref<AllMergeItemsRendering> mergeItemsRendering() const;

    // Begins anew with an empty board. It does nothing without a world scene, or while another reload runs.
    Task<> ReloadGeneralWorldTable();
    void SetAllCouldAlpha() const;
    static void UpdateVisualAllItemsState();
    static void validateAllCells(); // Empties each cell whose pick the catalogue doesn't know, and logs an error.
    ItemsOnMapInfo getItemsOnMapInfo() const;

    // Nothing writes the layout to a file, marks a cell or closes a scene.
    static void SaveTableItems() { }
    static void SelectCell() { }
    static void closeScene() { }

private:
    static std::vector<Ref<WorldItemOnTableEditor>> cellEditors();
    static void tryDestroyComponent(const Ref<Component>& component);
    void destroyOldWorld() const;
    Task<> loadMergeLocation();
    void clearTiles() const;
    void addTableInfoOnTiles() const;
    Task<> LoadItemsState();
    void showLog(const std::string& text) const;
};

}
