/*
 * Keeps the lookup tables between a board's points, its contents and the objects that show them.
 * The constructor takes in the tiles first, because a view is placed by a tile; renderInitialTable
 * then walks the board's cells and makes a view for those that have something to show. A new view
 * is filled from its cell, offered to the features, attached to its point and entered under its
 * content's id. Later lookups go by that id or by point, so the registry's key has to change
 * together with the content's id.
 */
#include "world/board_view/table_content_renderer.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_table.h"
#include "board/view/i_rendering_api.h"
#include "board/view/iso_merge_cell.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/tiles.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

TableContentRenderer::TableContentRenderer(
    Ref<IRenderingApi> renderingApi, Ref<MergeGameRunner> gameRunner, Ref<Tiles> tiles)
    : renderingApi(renderingApi)
    , gameRunner(gameRunner)
{
    // getCells collects the tiles on demand, so this doesn't depend on whether tiles->start() has
    // run. It throws when two tiles share a point, and the constructor then fails with it.
    for (const auto& cell : tiles->getCells()) addIsoMergeCell(cell->mergeTableCoordinates(), cell);
}

// ---- What features register ---------------------------------------------------------------------------------------

void TableContentRenderer::registerPointer(CellPointerType type, const Template& prefab)
{
    // A null template is refused here, at the feature's own call, so getPointerPrefab can't hand
    // one out later.
    if (!prefab) throw std::logic_error("Register null pointer prefab " + enumName(type));
    pointersPrefabs.try_emplace(type, prefab);
}

Template TableContentRenderer::getPointerPrefab(CellPointerType type) const
{
    const auto found = pointersPrefabs.find(type);
    if (found == pointersPrefabs.end()) throw std::logic_error("Non register pointer " + enumName(type));
    return found->second;
}

void TableContentRenderer::registerOverlayRenderer(MergeOverlayType type, OverlayFactory factory)
{
    if (!overlayRenderers.try_emplace(type, std::move(factory)).second)
        throw std::logic_error("Register renderer duplication " + enumName(type));
}

// The reference points into the map. It stays good when more types are registered, since rehashing
// doesn't move the elements and nothing here removes one.
const TableContentRenderer::OverlayFactory& TableContentRenderer::getOverlayRenderer(MergeOverlayType type) const
{
    const auto found = overlayRenderers.find(type);
    if (found == overlayRenderers.end()) throw std::logic_error("Non register renderer " + enumName(type));
    return found->second;
}

// ---- Tiles --------------------------------------------------------------------------------------------------------

void TableContentRenderer::addIsoMergeCell(MergePoint point, Ref<IsoMergeCell> cell)
{
    const auto tile = cell->object();
    // A later tile on a taken point is left out and also keeps its old name, since the renaming
    // comes after this return.
    if (const auto kept = getIsoMergeCell(point))
        return logError("Duplicate point: " + point.ToString() + ", " + tile->name() + ", " + kept->object()->name());
    isoMergeCells.set(point, cell);
    tile->setName(point.ToString() + '_' + tile->name());
}

Ref<IsoMergeCell> TableContentRenderer::getIsoMergeCell(MergePoint point, bool getFirstIfNull) const
{
    if (const auto* cell = isoMergeCells.get(point)) return *cell;
    // With getFirstIfNull a point without a tile yields the first tile instead, and null comes
    // back only when there are no tiles at all.
    return getFirstIfNull && !isoMergeCells.empty() ? (*isoMergeCells.begin()).second : nullptr;
}

Vector3 TableContentRenderer::getCellIsoPosition(MergePoint point) const
{
    return getIsoMergeCell(point)->isoTransform()->Position();
}

DragCoordinates TableContentRenderer::getDragCoordinates(MergePoint point) const
{
    if (getIsoMergeCell(point)) return {.isoCellCoordinates = getCellIsoPosition(point), .dragPoint = point};
    logException("Can't find cell coordinates " + point.ToString());
    // Without a tile the board point itself serves as the position, with its y on the ground axis
    // z: point (3, 5) gives {3, 0, 5}.
    const Vector2 ground = point;
    return {.isoCellCoordinates = {ground.x, 0, ground.y}, .dragPoint = point};
}

// ---- Contents -----------------------------------------------------------------------------------------------------

void TableContentRenderer::renderInitialTable(const Own<MergeTable>& table)
{
    // Kept before any cell is rendered, because the features triggered on the way may look up a
    // view by its point, and that lookup falls back on this table.
    renderingTable = table;
    for (const auto& [point, cell] : table->cells) initialRenderCell(cell);
    createActiveCellSprite();
}

void TableContentRenderer::initialRenderCell(const Own<MergeCell>& cell)
{
    createCellContentRenderer(cell, cell->coordinates);
}

Ref<CellContentRenderer> TableContentRenderer::createCellContentRenderer(
    const Own<MergeCell>& cell, MergePoint targetPoint)
{
    const auto content = contentOf(cell);
    if (!content || MergeMechanics::isPartCell(cell) || !BackendTime::isTimeValid()) return {};

    const auto view = createCellContentRenderer(targetPoint);
    // The view is filled before the features see it, and it enters the registry last: while they
    // run, a lookup by this content's id doesn't find the new view yet.
    view->updateContentRenderer(cell);
    // Cells under BlockedVisible or LockedExtraIsland get the core features but not the others. A
    // BlockedNonVisible cell gets neither, yet its view is made and listed all the same.
    if (canInitCoreFeature(cell)) gameRunner->triggerFeatureInitCellCore(cell, view);
    if (canInitOtherFeature(cell)) gameRunner->triggerFeatureInitCell(cell, view);
    view->attachToInitialPoint(targetPoint);
    contentRenderers.set(content->id, view);
    return view;
}

Ref<CellContentRenderer> TableContentRenderer::createCellContentRenderer(MergePoint initialPoint)
{
    const auto cell = getIsoMergeCell(initialPoint);
    if (!cell) throw std::logic_error("Cell is missing " + initialPoint.ToString());
    return createCellContentRendererForCustomParent(initialPoint, cell->object());
}

Ref<CellContentRenderer> TableContentRenderer::createCellContentRendererForCustomParent(
    MergePoint initialPoint, Ref<SceneObject> parent)
{
    const auto widget =
        renderingApi->placePrefab<CellContentWidget>(parent, renderingApi->animationAssets().cellContentPrefab);
    widget->setContentName(initialPoint);
    // The point may have no tile here, as it is the overload above that insists on one; the view
    // then starts at the first tile's position.
    placeToCell(widget, getIsoMergeCell(initialPoint, true));
    return widget->object()->addComponent<CellContentRenderer>(Ref(this), gameRunner, widget);
}

void TableContentRenderer::placeToCell(Ref<CellContentWidget> widget, Ref<IsoMergeCell> cell)
{
    widget->isoTransform->setPosition(cell->isoTransform()->Position());
}

Ref<CellContentRenderer> TableContentRenderer::getContentRenderer(const Own<MergeCellContent>& content) const
{
    // A null content gives null, so the result of contentOf can be passed in unchecked.
    const auto* view = content ? contentRenderers.get(content->id) : nullptr;
    return view ? *view : nullptr;
}

Ref<CellContentRenderer> TableContentRenderer::getContentRenderer(MergePoint point) const
{
    // Goes through the views one by one, since the registry is keyed by content id and not by
    // place. The view's own coordinates win over the board: if a view stands at (2, 3) while the
    // table holds another content there, the standing view is returned.
    for (const auto& [id, view] : contentRenderers)
        if (view && view->cellCoordinates == point) return view;
    return renderingTable ? getContentRenderer(contentOf(renderingTable->getCell(point))) : nullptr;
}

void TableContentRenderer::releaseContentRenderer(const Own<MergeCellContent>& content)
{
    contentRenderers.erase(content->id);
}

void TableContentRenderer::updateContentId(const Own<MergeCellContent>& content)
{
    const auto view = getContentRenderer(content);
    if (!view) return;
    // The order matters: the entry has to go while the content still carries its old id, and it
    // comes back under the new one. With the id changed first, the old key would stay behind.
    releaseContentRenderer(content);
    content->updateId();
    contentRenderers.set(content->id, view);
}

bool TableContentRenderer::canInitCoreFeature(const Own<MergeCell>& cell)
{
    const auto content = contentOf(cell);
    return content && !MergeMechanics::isPartCell(cell)
        && content->blockingLayers != BlockingLayerType::BlockedNonVisible;
}

bool TableContentRenderer::canInitOtherFeature(const Own<MergeCell>& cell)
{
    using enum BlockingLayerType;
    // Expects a cell with content, unlike canInitCoreFeature, which checks for it.
    // createCellContentRenderer has made sure of that before it asks.
    const BlockingLayerType layer = cell->content()->blockingLayers;
    return layer != BlockedNonVisible && layer != BlockedVisible && layer != LockedExtraIsland;
}

}
