/*
 * Turns the board's requests about one item into calls on its widget, for its picture, tint,
 * shader, collider and animations. playIdleAnimations() reads the item's state and sends the
 * fitting types to playAnimation(), the switch that playAnimationAsync() also uses for whatever
 * isn't a production. The widget comes from renderSelf(), so methods that don't check for it may
 * be called only after that. When changeSprite() or showSite() changes what is seen, the collider
 * is rebuilt to match.
 */
#include "world/board_view/simple_items_renderer.h"

#include "board/rules/merge_rules.h"
#include "world/art/items/item_pictures.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/basic_animation_assets.h"

namespace quarrytide {

Template SimpleItemsRenderer::prefab() const
{
    return renderingApi->animationAssets().simpleItemPrefab;
}

Own<Picture> SimpleItemsRenderer::sprite() const
{
    return getSpriteForItem(*mergeItem());
}

Own<Picture> SimpleItemsRenderer::getSpriteForItem(const MergeItem& item) const
{
    // The override wins for every item asked about, not just for the renderer's own.
    return overrideSprite ? overrideSprite : renderingApi->itemsRendering().getBoardSpriteForItem(item);
}

void SimpleItemsRenderer::renderSelf(Ref<CellContentRenderer> owner, Ref<Widget> parent, RenderSelfMode mode)
{
    view = owner;
    SpriteBasedItemRenderer::renderSelf(owner, parent, mode);
    // By now the base has given the widget its size, picture and name. It attaches none when the
    // template lacks the component.
    if (itemWidget) itemWidget->init();
}

bool SimpleItemsRenderer::changeSprite(const Own<Picture>& picture)
{
    const bool changes = itemWidget->setSprite(picture);
    if (changes) appendFullSizeCollider(ItemPictures::colliderPath(picture));
    return changes;
}

bool SimpleItemsRenderer::isShown() const
{
    return itemWidget && itemWidget->object()->activeSelf();
}

void SimpleItemsRenderer::setShown(bool shown)
{
    // Needs an earlier renderSelf(), which sets both the widget and the view.
    itemWidget->object()->setActive(shown);
    view->refreshFogCover();
}

void SimpleItemsRenderer::setTint(MergeItemTint tint)
{
    // About 0.71. A blocked item gets darker by it, while one under a bubble gets more
    // transparent.
    constexpr float dimmed = 180 / 255.0f;
    if (overrideSprite) return;
    switch (tint) {
    case MergeItemTint::None:
        return itemWidget->setItemColor({});
    case MergeItemTint::BlockedItem:
        return itemWidget->setItemColor({dimmed, dimmed, dimmed});
    case MergeItemTint::UnderBubble:
        return itemWidget->setItemColor({.a = dimmed});
    }
}

void SimpleItemsRenderer::setShader(EffectType effect)
{
    const BasicAnimationAssets& assets = renderingApi->animationAssets();
    if (effect == EffectType::Normal) itemWidget->setShader(assets.standardSpriteShader);
    if (effect == EffectType::GrayScale) itemWidget->setShader(assets.greyscaleShader);
}

void SimpleItemsRenderer::appendFullSizeCollider(const std::vector<Vector2>& path)
{
    if (itemWidget) itemWidget->appendFullSizeCollider(path);
}

void SimpleItemsRenderer::updateColliderSorting(int sortingOrder)
{
    // The base's setDepth() calls this before it checks for a widget, so the check is needed here.
    if (itemWidget) itemWidget->refreshColliderSorting(sortingOrder);
}

void SimpleItemsRenderer::activateItemTrail(float duration)
{
    itemWidget->activateTrail(duration);
}

// ---- Animations ---------------------------------------------------------------------------------------------------

void SimpleItemsRenderer::playIdleAnimations()
{
    using enum MergeItemAnimationType;
    const IdleBehaviourInfo* idle = idleBehaviourInfo();
    // Without cell content there is no item either, and the lines below dereference it.
    if (!idle) return;

    // A respawn time still ahead gives the low aura, a time reached or passed the full one. Both
    // share a kind in the widget, so the first call after the respawn swaps them.
    if (mergeItem()->specialItemType == SpecialItemType::Crops)
        playAnimation(0, mergeCellContent()->lastItemRespawn > BackendTime::Now() ? RechargeAuraLow : RechargeAuraFull);
    if (idle->isSpecificShineItem) playAnimation(0, SpecialShineItem);
    // The stop is sent too, so that calling this again after the work has ended also ends its
    // pulse.
    if (idle->canShowWorkingProgress) playAnimation(0, idle->showWorkingProgress ? ShowWorking : StopWorking);
    if (idle->canProduce) playAnimation(0, CanProduce);
    if (idle->isMaxLevelConsumable) playAnimation(0, CanConsume);
    if (idle->isPendingItem)
        playAnimation(0, PendingItemsHighlight);
    else if (idle->isOpenedChest)
        playAnimation(0, OpenChestHighlight);
}

// Productions start at once and ignore the delay. Other types are merely started, so the task ends
// without waiting for them.
Task<> SimpleItemsRenderer::playAnimationAsync(float delay, MergeItemAnimationType type)
{
    using enum MergeItemAnimationType;
    if (!itemWidget) co_return;
    if (type == SourceProduction)
        co_await itemWidget->playSourceProductionAnimationAsync();
    else if (type == MineProduction)
        co_await itemWidget->playMineProductionAnimationAsync();
    else if (type == AnimalFactoryProduction)
        co_await itemWidget->playAnimalFactoryProductionAnimationAsync();
    else
        playAnimation(delay, type);
}

void SimpleItemsRenderer::playAnimation(float delay, MergeItemAnimationType type)
{
    using enum MergeItemAnimationType;
    if (!itemWidget) return;
    SimpleItemWidget& widget = *itemWidget;
    switch (type) {
    case CanProduce:
        widget.playCanProduceAnimation(delay);
        // The default color stands for no highlight. The shine starts right after the delay, the
        // pulses at least a second later.
        if (mergeItem()->highlightColor != Color()) showNearbyShine(delay);
        return;
    case CanConsume:
        return widget.playCanConsumeAnimation();
    case ShowWorking:
        return widget.playWorkingAnimation();
    case StopWorking:
        return widget.stopWorkingAnimation();

    case JustMerged:
        return widget.playJustMergedShine({.delay = delay, .speed = 1.5f});
    case JustProduced:
        // The same shine as after a merge, at half again the size: 2 times 1.5 is 3.
        return widget.playJustMergedShine({.delay = delay, .extraScale = 1.5f, .speed = 1.5f});
    case JustProducedWhirl:
        return widget.showJustProducedWhirl({.delay = delay, .times = 2, .speed = 1.5f});
    case MergedLights:
        return widget.showMergedLights({.delay = delay, .speed = 1.25f});
    case PendingItemsHighlight:
        return showNearbyShine(delay);
    case BlockedUnlock:
        return widget.playDustAnimation(delay);

    case RechargeAuraLow:
        return widget.playRechargeAuraLowAnimation(mergeItem()->itemAnimationOffsetY);
    case RechargeAuraFull:
        return widget.playRechargeAuraFullAnimation();
    case SpecialShineItem:
        return widget.playItemShineAnimation(mergeItem()->specialShineItemType);

    case RemoveModeCanRemove:
    case RemoveModeNoRemoval:
        showSite();
        return widget.showRemoveMode(type == RemoveModeCanRemove);
    case ShowSelectedTileNormal:
        // The default color also clears a tint that setTint() has given.
        return widget.setItemColor({});
    case ShowSelectedTileError:
        return widget.setItemColor(ITEM_DROP_RESTRICTED);
    case BlockedItem:
        setShader(EffectType::GrayScale);
        return widget.setAlpha(0.75f);
    case HideItem:
        return setShown(false);
    case ShowItem:
        return setShown(true);

    default: // The other types are meant for badges and pointers.
        return;
    }
}

// An unfinished building is pale. Without its site, whatever stands behind it would show through.
void SimpleItemsRenderer::showSite()
{
    const bool isSite = MergeRules::isBuildingNotConstructed(mergeCellContent());
    const auto site = isSite ? ItemPictures::site(*mergeItem()) : nullptr;
    // The outline for taps is the site's while there is one, else the picture's. When showSite()
    // reports no change it stays, so repeated calls don't rebuild it.
    if (itemWidget->showSite(site)) appendFullSizeCollider(ItemPictures::colliderPath(isSite ? site : sprite()));
}

void SimpleItemsRenderer::showNearbyShine(float delay)
{
    itemWidget->playJustMergedShine(
        {.color = mergeItem()->highlightColor, .delay = delay, .times = 2, .extraScale = 1.4f});
}

}
