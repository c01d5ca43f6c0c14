/*
 * Draws one picked item above its cell. layOut() builds the object with a child sprite, and
 * setSpriteParams() then fills that sprite for each new pick: picture, depth, size and tint. The
 * same viewer serves one pick after another, so each of these values has to be set again every
 * time.
 */
#include "devtools/spare/world_item_on_table_viewer.h"

#include "board/model/map_info.h"
#include "board/model/merge_item.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/sprite.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/iso_2d_tile.h"
#include "world/board_view/item_sprite_size.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

void WorldItemOnTableViewer::layOut(Ref<SceneObject> root)
{
    root->addComponent<Iso2dTile>();
    const auto viewer = root->addComponent<WorldItemOnTableViewer>();
    viewer->sprite = SceneObject::create("Sprite", root)->addComponent<Sprite>();
    viewer->sprite->fixedAspect = true;
    viewer->sprite->object()->move({0, 50}); // The item stands on its cell.
}

void WorldItemOnTableViewer::setSpriteParams(AllMergeItemsRendering& mergeItemsRendering, const MergeItem& item,
    int parentDepth, BlockingLayerTypeTableInfo blockingLayerType)
{
    const SpritesParameters* art = mergeItemsRendering.getSpriteParametersForItem(item);
    // An item without art shows no picture, and the picture of the item before it doesn't stay.
    sprite->picture = art ? art->sprite : nullptr;
    // One more than the depth of the cell: for a cell at 150, the item is drawn at 151.
    sprite->depth = parentDepth + 1;
    sprite->object()->move({0, sprite->object()->localPosition().y}); // The last item may have stood on two cells.
    setWidth(CELL_WIDTH, item.size);
    setHeight(CELL_HEIGHT, item.size);
    // Any blocking type turns the item grey. An item of a locked extra island is grey and also
    // gets its own tint.
    sprite->grey = (blockingLayerType == BlockingLayerTypeTableInfo::None ? normal : gray).grey;
    sprite->color = blockingLayerType == BlockingLayerTypeTableInfo::LockedExtraIsland ? extraIslandColor : Color();
}

void WorldItemOnTableViewer::setWidth(int width, MergeSize size)
{
    ItemSpriteSize::setWidth(*sprite, width, size, RenderSelfMode::None);
}

void WorldItemOnTableViewer::setHeight(int height, MergeSize size)
{
    ItemSpriteSize::setHeight(*sprite, height, size, RenderSelfMode::None);
}

void WorldItemOnTableViewer::setSize(const MergeItem& item)
{
    const auto place = [this](float scale, Vector2 position) {
        // Scale and position are both multiplied by the base scale, so the pairs below keep their
        // proportions if it changes.
        object()->setLocalScale(Vector3{scale, scale, scale} * Iso2dTile::baseScale);
        object()->move(position * Iso2dTile::baseScale);
    };
    if (item.size == MergeSize{1, 1})
        place(4.35f, {0, 135});
    else if (item.size == MergeSize{0, 1} || item.size == MergeSize{1, 0})
        place(4.35f, {-50, 95});
    else
        place(1.35f, {0, 35});
}

void WorldItemOnTableViewer::tryClear()
{
    // Only the picture goes. The sprite and its object stay ready for the next pick.
    if (sprite) sprite->picture = nullptr;
}

}
