#pragma once

#include "board/game/board_fwd.h"
#include "board/game/drag_coordinates.h"
#include "board/model/slot_map.h"
#include "board/view/cell_pointer_type.h"
#include "board/view/merge_overlay_type.h"
#include "engine/core/guid.h"
#include "engine/scene/template.h"

#include <unordered_map>

namespace quarrytide {

class CellContentWidget;
class CloudRenderer;
class IMergeItemRenderer;
class IRenderingApi;
class IsoMergeCell;
class Sprite;
class Tiles;
struct TableCloudInfo;

// The registry of a running board's views: one for each content and each fog zone, and the tiles by their points.
// Features tell it which overlays and pointers there are.
class TableContentRenderer : public Object {
public:
    using OverlayFactory = std::function<Own<IMergeItemRenderer>()>;

    TableContentRenderer(Ref<IRenderingApi> renderingApi, Ref<MergeGameRunner> gameRunner, Ref<Tiles> tiles);

    const Ref<IRenderingApi> renderingApi;
    const Ref<MergeGameRunner> gameRunner;
    Ref<Sprite> activeCellSprite; // A marker for the selected cell. Our boards have none: the item shows a frame.

    // ---- What features register. Asking for a type that isn't registered throws. ----

    void registerPointer(CellPointerType type, const Template& prefab); // The first template of a type stays.
    Template getPointerPrefab(CellPointerType type) const;
    void registerOverlayRenderer(MergeOverlayType type, OverlayFactory factory); // Throws for a type that has one.
    const OverlayFactory& getOverlayRenderer(MergeOverlayType type) const;

    // ---- Tiles ----

    void addIsoMergeCell(MergePoint point, Ref<IsoMergeCell> cell); // The first tile of a point stays.
    Ref<IsoMergeCell> getIsoMergeCell(MergePoint point, bool getFirstIfNull = false) const;
    Vector3 getCellIsoPosition(MergePoint point) const;
    DragCoordinates getDragCoordinates(MergePoint point) const;

    // ---- Contents ----

    void renderInitialTable(const Own<MergeTable>& table);
    void initialRenderCell(const Own<MergeCell>& cell);
    void createActiveCellSprite() { } // The active cell's item shows by itself that it is selected.

    // Brings the cell's content onto the screen at a point. None for an empty cell, for part of a larger item, and
    // while the backend's time is unknown.
    Ref<CellContentRenderer> createCellContentRenderer(const Own<MergeCell>& cell, MergePoint targetPoint);
    // These two make a view that shows no content yet and that the registry doesn't list.
    Ref<CellContentRenderer> createCellContentRenderer(MergePoint initialPoint); // Throws where there is no tile.
    Ref<CellContentRenderer> createCellContentRendererForCustomParent(MergePoint initialPoint, Ref<SceneObject> parent);
    static void placeToCell(Ref<CellContentWidget> widget, Ref<IsoMergeCell> cell);

    Ref<CellContentRenderer> getContentRenderer(const Own<MergeCellContent>& content) const;
    // The view that stands at the point, or else the view of what the board holds there.
    Ref<CellContentRenderer> getContentRenderer(MergePoint point) const;
    // Forgets the content's view. The view itself lives on until its objects are destroyed.
    void releaseContentRenderer(const Own<MergeCellContent>& content);
    void updateContentId(const Own<MergeCellContent>& content); // Gives a content that has a view a new id.

    static bool canInitCoreFeature(const Own<MergeCell>& cell);
    static bool canInitOtherFeature(const Own<MergeCell>& cell);

    // ---- Fog ----

    Ref<CloudRenderer> createCloudRenderer(const TableCloudInfo& info);
    Ref<CloudRenderer> getCloudRenderer(const TableCloudInfo& info) const;
    Ref<CloudRenderer> getCloudRenderer(const std::string& cloudId) const;
    void destroyCloudRenderer(const TableCloudInfo& info);

private:
    SlotMap<Guid, Ref<CellContentRenderer>> contentRenderers;
    std::unordered_map<std::string, Own<CloudRenderer>> cloudRenderers;
    SlotMap<MergePoint, Ref<IsoMergeCell>> isoMergeCells;
    std::unordered_map<CellPointerType, Template> pointersPrefabs;
    std::unordered_map<MergeOverlayType, OverlayFactory> overlayRenderers;
    Own<MergeTable> renderingTable;
};

}
