/*
 * Keeps one overlay per type for a view: makes them when first asked for, hands content, size and
 * shader changes on to them, and buries them on removal. The item's picture and the selection
 * frame also have fields of their own, which are set and cleared along with the map entry. The
 * frame's methods create it on demand and cope with its absence.
 */
#include "world/board_view/cell_content_renderer.h"

#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "world/art/items/item_pictures.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/board_view/simple_items_renderer.h"
#include "world/board_view/table_content_renderer.h"

namespace quarrytide {

// A copy, because what an overlay does may add or remove others.
std::vector<Own<IMergeItemRenderer>> CellContentRenderer::overlays() const
{
    std::vector<Own<IMergeItemRenderer>> all;
    all.reserve(activeOverlayes.size());
    for (const auto& [type, overlay] : activeOverlayes) all.push_back(overlay);
    return all;
}

Ref<IMergeItemRenderer> CellContentRenderer::getOverlay(MergeOverlayType type) const
{
    const auto* overlay = activeOverlayes.get(type);
    return overlay ? Ref<IMergeItemRenderer>(*overlay) : nullptr;
}

// An overlay that exists is returned after a refresh of the whole set, while a new one gets
// currentContent through init. The result is null if none can be made.
Ref<IMergeItemRenderer> CellContentRenderer::getOrCreateOverlay(MergeOverlayType type)
{
    if (const auto existing = getOverlay(type)) {
        refreshOverlays();
        return existing;
    }
    const auto overlay = makeOverlay(type);
    if (!overlay) return {};
    overlay->init(renderingApi(), gameRunner, currentContent);
    overlay->renderSelf(this, widgetRoot->contentNode, RenderSelfMode::None);

    // From here on the overlay's own type decides, also as the key of the map. A renderer must
    // therefore report the type it was requested for, or getOverlay will not find it later.
    if (overlay->overlayType() == MergeOverlayType::CellItem) {
        overlay->appendFullSizeCollider(
            ItemPictures::colliderPath(renderingApi()->itemsRendering().getBoardSpriteForItem(*currentContent->item)));
        activeCellItemOverlay = overlay;
    } else if (overlay->overlayType() == MergeOverlayType::SelectedTile) {
        // The field must be set before deselectTile, which would otherwise find no frame and come
        // back here to create another.
        selectedTileItemOverlay = overlay;
        deselectTile();
    }
    // The selection frame lies on the ground until its item is moved.
    if (overlay != selectedTileItemOverlay) overlay->setDepth(latestDepth, depthPoint());
    activeOverlayes.set(overlay->overlayType(), overlay);
    return overlay;
}

Own<IMergeItemRenderer> CellContentRenderer::makeOverlay(MergeOverlayType type) const
{
    if (type == MergeOverlayType::None) {
        logError("Try get None overlay");
        return {};
    }
    if (!tableContentRenderer) {
        logError("Table Content Renderer is null");
        return {};
    }
    const auto overlay = tableContentRenderer->getOverlayRenderer(type)();
    if (!overlay) logError("Try get non existing overlay " + enumName(type));
    return overlay;
}

void CellContentRenderer::destroyOverlay(MergeOverlayType type)
{
    if (!getOverlay(type)) return logError("Try destroy non existing overlay " + enumName(type));
    removeOverlay(type);
    refreshOverlays();
}

void CellContentRenderer::removeOverlay(MergeOverlayType type)
{
    // The entry must exist, which destroyOverlay checks. This copy keeps the overlay alive after
    // the erase until the Graveyard takes it.
    const auto overlay = activeOverlayes.at(type);
    overlay->destroy();
    activeOverlayes.erase(type);
    if (type == MergeOverlayType::CellItem) activeCellItemOverlay = nullptr;
    if (type == MergeOverlayType::SelectedTile) selectedTileItemOverlay = nullptr;
    Graveyard::bury(overlay.shared()); // The overlay itself may be what has led here.
}

void CellContentRenderer::refreshOverlays()
{
    for (const auto& overlay : overlays()) {
        overlay->updateContent(currentContent);
        if (idleBehaviourInfo()) overlay->playIdleAnimations();
    }
}

void CellContentRenderer::changeShader(EffectType effect)
{
    for (const auto& overlay : overlays()) overlay->setShader(effect);
}

void CellContentRenderer::setSize(RenderSelfMode mode)
{
    for (const auto& overlay : overlays()) overlay->updateSize(mode);
}

bool CellContentRenderer::setSprite(const Own<Picture>& sprite)
{
    // The result is false as well when the item is not drawn by a SimpleItemsRenderer, and then no
    // sprite has changed.
    const auto picture = as<SimpleItemsRenderer>(activeCellItemOverlay);
    return picture && picture->changeSprite(sprite);
}

void CellContentRenderer::activeCellItemPlayAnimation(MergeItemAnimationType type, float delay)
{
    if (activeCellItemOverlay) activeCellItemOverlay->playAnimationLater(delay, type);
}

// ---- The selection frame ------------------------------------------------------------------------------------------

void CellContentRenderer::tryCreateSelectedTile()
{
    // Items that may not move get no frame, which is why callers test the field again afterwards.
    // currentContent and its item must be set.
    if (!selectedTileItemOverlay && currentContent->item->allowMoving)
        getOrCreateOverlay(MergeOverlayType::SelectedTile);
}

void CellContentRenderer::selectedTileItemPlayAnimation(MergeItemAnimationType type, float delay)
{
    tryCreateSelectedTile();
    if (selectedTileItemOverlay) selectedTileItemOverlay->playAnimationLater(delay, type);
}

void CellContentRenderer::deselectTile()
{
    // The frame is kept and merely stops its animations. Taking it away is left to destroyOverlay.
    tryCreateSelectedTile();
    if (selectedTileItemOverlay) selectedTileItemOverlay->stopAnimations();
    activeCellItemPlayAnimation(MergeItemAnimationType::ShowSelectedTileNormal);
}

}
