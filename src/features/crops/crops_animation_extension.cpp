/*
 * Draws the fields and chooses their pointers. On an update the logic extension first ripens the
 * field or frees its worker, and then the shared work animation runs. The picture is chosen in
 * updateIdleState by whether the timer runs, and pointerOfField makes the choice of pointer that
 * updatePointer carries out. Growing fields and withered ones follow separate rules throughout.
 */
#include "features/crops/crops_animation_extension.h"
#include "tutorials/onboarding/tutorial_first_produce_items.h"

#include "board/game/all_feature_assets.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "features/crops/crops_extension.h"
#include "features/work/item_timer.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"

namespace quarrytide {

namespace {

// Chooses the pointer without touching the view. The tutorial's lock comes first and overrides the
// rest: until it is lifted, a selected field shows that the feature is locked and an unselected
// one shows nothing.
CellPointerType pointerOfField(const Own<MergeCellContent>& field)
{
    using enum CellPointerType;
    const bool isSelected = field->idleBehaviourInfo.isSelected;
    if (!Tutorial_FirstProduceItems::allowCropsPointer()) return isSelected ? FeatureLocked : None;

    // A growing field stays without a pointer until it is selected, while a ripe one shows its
    // crop at once.
    if (MergeRules::hasSubItemsCropsLogic(field)) {
        if (!ItemTimer::runs(*field)) return ProducedItem;
        return isSelected ? CropsHarvest : None;
    }
    // From here on the field is withered. The timer goes before the items, because a field being
    // cleared can hold items while its worker is still busy. With neither, selecting it offers the
    // removal.
    if (ItemTimer::runs(*field)) return Timer;
    if (field->remainingItems > 0) return ProducedItem;
    return isSelected ? Remove : None;
}

}

void CropsAnimationExtension::initAnimation(Ref<MergeGameRunner> gameRunner)
{
    WorkAnimationExtension::initAnimation(gameRunner);
    TableContentRenderer& views = tableContentRenderer();
    views.registerPointer(CellPointerType::FeatureLocked, featureAssets()->lockedFeaturePointer);
    views.registerPointer(CellPointerType::CropsHarvest, featureAssets()->cropsFeatureAssets.pointerCropsHarvest);
}

void CropsAnimationExtension::initOverlays(Ref<CellContentRenderer> view, const Own<MergeCellContent>& content)
{
    WorkAnimationExtension::initOverlays(view, content);
    if (MergeRules::hasSubItemsCropsRemovingLogic(content)) view->getOrCreateOverlay(MergeOverlayType::RemovingPhases);
}

void CropsAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // Recharging first means the pointer and the picture are worked out from the field's new
    // state.
    gameRunner()->getLogicExtension(FeatureId::Crops)->rechargeCell(cell);
    WorkAnimationExtension::onCellUpdated(cell, view);
}

void CropsAnimationExtension::updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> view)
{
    // The sprite is set before the base class continues, so its idle handling meets the right
    // picture.
    changeItemToCropsSubItem(cell, view);
    WorkAnimationExtension::updateIdleState(cell, view);
}

void CropsAnimationExtension::changeItemToCropsSubItem(const Own<MergeCell>& cell, Ref<CellContentRenderer> view) const
{
    const auto field = contentOf(cell);
    // A withered field leaves here and keeps the sprite it has.
    if (!view || !MergeRules::hasSubItemsCropsLogic(field)) return;
    AllMergeItemsRendering& pictures = view->renderingApi()->itemsRendering();
    // Sub-item 0 is the picture of the growing field. When the timer isn't running, the item's own
    // board sprite returns.
    view->setSprite(ItemTimer::runs(*field) ? pictures.getSpriteForSubItem(*field->item, 0)
                                            : pictures.getBoardSpriteForItem(*field->item));
}

void CropsAnimationExtension::updatePointer(const Own<MergeCellContent>& field, CellContentRenderer& view)
{
    const CellPointerType type = pointerOfField(field);
    if (type == CellPointerType::None)
        view.hidePointer();
    else if (type == CellPointerType::Timer)
        showTimer(view);
    else
        show(type, view);
}

}
