#pragma once

#include "board/game/board_fwd.h"
#include "board/game/drag_coordinates.h"
#include "board/view/cell_pointer_type.h"
#include "board/view/merge_overlay_type.h"
#include "engine/scene/scenes.h"

namespace quarrytide {

class CloudRenderer;
class IMergeItemRenderer;
class IRenderingApi;
class IsoMergeCell;
struct TableCloudInfo;

// The registry of a running board's views: one for each content and each fog zone, and the tiles by their points.
// Features tell it which overlays and pointers there are.
class TableContentRenderer : public Object {
public:
    using OverlayFactory = std::function<Own<IMergeItemRenderer>()>;

    Ref<IRenderingApi> renderingApi;

    void registerPointer(CellPointerType type, const Template& prefab); // The first template of a type stays.
    void registerOverlayRenderer(MergeOverlayType type, OverlayFactory factory); // Throws for a type that has one.

    Ref<IsoMergeCell> getIsoMergeCell(MergePoint point, bool getFirstIfNull = false) const;
    Vector3 getCellIsoPosition(MergePoint point) const;
    DragCoordinates getDragCoordinates(MergePoint point) const;

    void renderInitialTable(const Own<MergeTable>& table);
    // Brings the cell's content onto the screen at a point. None for an empty cell and for part of a larger item.
    Ref<CellContentRenderer> createCellContentRenderer(const Own<MergeCell>& cell, MergePoint targetPoint);
    Ref<CellContentRenderer> getContentRenderer(const Own<MergeCellContent>& content) const;
    Ref<CellContentRenderer> getContentRenderer(MergePoint point) const;
    // Forgets the content's view. The view itself lives on until its objects are destroyed.
    void releaseContentRenderer(const Own<MergeCellContent>& content);
    void updateContentId(const Own<MergeCellContent>& content); // Gives a content that has a view a new id.

    Ref<CloudRenderer> createCloudRenderer(const TableCloudInfo& info);
    Ref<CloudRenderer> getCloudRenderer(const TableCloudInfo& info) const;
    Ref<CloudRenderer> getCloudRenderer(const std::string& cloudId) const;
    void destroyCloudRenderer(const TableCloudInfo& info);
};

}
