/*
 * Turns the one balloon template into the wanted kind of flying object. The overloads for offers
 * and sales both begin with the plain init(), which stores the type, shows the matching state and
 * picks the touch shape. The stored type then decides which sprites setDepth() and setSprite()
 * reach, while the sizes and the offset concern the item in the globe.
 */
#include "features/fly_bonus/fly_bonus_widget.h"

#include "board/tables/table_ids.h"
#include "engine/input/collider.h"
#include "features/fly_bonus/fly_bonus_draggable_node.h"
#include "features/fly_bonus/fly_bonus_renderer.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/item_sprite_size.h"

#include <utility>

namespace quarrytide {

void FlyBonusWidget::init(FlyBonusType type, const IRenderingApi& api)
{
    // The type must be stored before setDepth(), which chooses its sprites by it.
    flyBonusType = type;
    setDepth(api.getBaseDepth(ZDepth::FlyingDepth, {}));
    flyBonusState->setState(type);
    collider->shape = shapes.at(type);
}

void FlyBonusWidget::init(FlyBonusType type, const IRenderingApi& api, const ExtraObjectInfo& info)
{
    init(type, api);
    const ItemRef item = info.extraObjectItem;
    // Without an item the balloon is still set up, but its item picture and size stay as they
    // were.
    if (!item) return;
    setSprite(api.itemsRendering().getSpriteForItem(*item));
    setWidth(api.tableRenderingInfo().itemWidth, item->size, RenderSelfMode::None);
    setHeight(api.tableRenderingInfo().itemHeight, item->size, RenderSelfMode::None);
}

void FlyBonusWidget::init(FlyBonusType type, FlySaleType saleType, const std::string& tableId, const IRenderingApi& api)
{
    init(type, api);
    flySaleState->setState(saleType);
    mainTableEnergyFly->object()->setActive(tableId != SECOND_TABLE_ID);
    secondTableEnergyFly->object()->setActive(tableId == SECOND_TABLE_ID);
}

// A sale keeps the depth of its template.
void FlyBonusWidget::setDepth(int depth)
{
    // Depths are spread so that parts overlap rightly: at depth 10 the shine gets 11 and the gift
    // 12, while an offer's item gets 11 and lies behind its globe at 12.
    if (flyBonusType == FlyBonusType::FlyBonus) {
        flyBonusShine->depth = depth + 1;
        flyBonusSprite->depth = depth + 2;
    } else if (flyBonusType == FlyBonusType::ExtraObject) {
        itemSprite->depth = balloonTop->depth = depth + 1;
        balloonSprite->depth = depth + 2;
    } else if (flyBonusType == FlyBonusType::FlyRvBonus) {
        rvBonusitemSprite->depth = depth + 1;
    }
}

bool FlyBonusWidget::setSprite(const Own<Picture>& picture)
{
    if (flyBonusType != FlyBonusType::FlyBonus && flyBonusType != FlyBonusType::ExtraObject) return false;
    const auto& sprite = flyBonusType == FlyBonusType::FlyBonus ? flyBonusSprite : itemSprite;
    // The new picture is put in either way, and the result tells whether it differs from the old
    // one.
    return std::exchange(sprite->picture, picture) != picture;
}

Own<IDraggableNode> FlyBonusWidget::createDraggableNode(Ref<MergeGameRunner> gameRunner)
{
    return make<FlyBonusDraggableNode>(gameRunner, associatedRenderer);
}

// ---- The item of an extra object ----------------------------------------------------------------------------------

void FlyBonusWidget::setWidth(int width, MergeSize size, RenderSelfMode mode)
{
    ItemSpriteSize::setWidth(*itemSprite, width, size, mode);
}

void FlyBonusWidget::setHeight(int height, MergeSize size, RenderSelfMode mode)
{
    ItemSpriteSize::setHeight(*itemSprite, height, size, mode);
}

void FlyBonusWidget::setItemSpriteOffset(float y)
{
    // The offset is added to the current place, so two calls with 5 raise the item by 10.
    itemSpriteHolder->setLocalPosition(itemSpriteHolder->localPosition() + Vector3{0, y, 0});
}

}
