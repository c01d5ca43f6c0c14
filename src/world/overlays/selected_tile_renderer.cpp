/*
 * Starts and stops the pulse of the selection frame and remembers which animation type was asked
 * for last. A new render and stopAnimations both clear that memory, so the next request plays
 * again.
 */
#include "world/overlays/selected_tile_renderer.h"

#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

SelectedTileRenderer::SelectedTileRenderer()
    : SpriteBasedItemRenderer(MergeOverlayType::SelectedTile)
{
}

Template SelectedTileRenderer::prefab() const
{
    return renderingApi->animationAssets().selectedTilePrefab;
}

void SelectedTileRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    stopAnimations();
    itemWidget->setDepth(renderingApi->getBaseDepth(ZDepth::BelowNormal, owner->cellCoordinates));
}

Task<> SelectedTileRenderer::playAnimationAsync(float, MergeItemAnimationType type)
{
    using enum MergeItemAnimationType;
    // A repeated type ends here, so the pulse runs on instead of starting over. Types that show
    // nothing are remembered too.
    if (std::exchange(activeAnimation, type) == type) co_return;
    if (type == RemoveModeCanRemove || type == ShowSelectedTileNormal) itemWidget->showSelectedTile(false);
    if (type == RemoveModeNoRemoval || type == ShowSelectedTileError) itemWidget->showSelectedTile(true);
}

void SelectedTileRenderer::stopAnimations()
{
    activeAnimation.reset();
    // This may run before there is a widget.
    if (itemWidget) itemWidget->hideWidget();
}

}
