/*
 * Fills a BasicAnimationAssets component with the picture, templates and sounds that the board's
 * views are made from. Each widget class brings its own key and layout function; templateOf
 * registers the pair and returns a Template for that key, which is stored in the matching field.
 * The feature assets are filled the same way, and a few of their fields copy a template set
 * earlier, so the order of those lines counts. The sounds come last, one clip for each sound type
 * up to a fixed end.
 */
#include "board/game/all_feature_assets.h"
#include "events/battle_pass/board/bp_attention_pin_widget.h"
#include "events/battle_pass/board/bp_experience_widget.h"
#include "features/bonus_worker/bonus_worker_pointer.h"
#include "features/bubbles/bubble_pointer.h"
#include "features/bubbles/bubble_widget.h"
#include "features/building/build_item_pointer.h"
#include "features/delivery/object_delivery_widget.h"
#include "features/fly_bonus/fly_bonus_widget.h"
#include "features/mines/obstacle_item_mine_pointer.h"
#include "features/orders/hero_item_pointer.h"
#include "features/work/waiting_pointers.h"
#include "world/art/hud/hud_art.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_root_widget.h"
#include "world/board_view/cell_content_widget.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/item_trail.h"
#include "world/board_view/simple_item_widget.h"
#include "world/overlays/bonus_worker_overlay_widget.h"
#include "world/overlays/building_info_overlay_widget.h"
#include "world/overlays/energy_overlay_widget.h"
#include "world/overlays/level_overlay_widget.h"
#include "world/overlays/phases_overlay_widget.h"
#include "world/overlays/selected_tile_widget.h"
#include "world/overlays/step_wise_overlay_widget.h"
#include "world/overlays/worker_overlay_widget.h"
#include "world/pointers/feature_locked_pointer.h"
#include "world/pointers/obstacle_item_pointer.h"
#include "world/pointers/produced_item_pointer.h"
#include "world/pointers/timer_item_pointer.h"
#include "world/pointers/to_remove_item_pointer.h"
#include "world/remove_tool/remove_item_widget.h"

namespace quarrytide {

namespace {
// Widget must offer a TEMPLATE key and a layOut that takes the root object, as CellContentWidget
// does. A class that lacks either doesn't compile here.
template <class Widget>
Template templateOf()
{
    Template::add(Widget::TEMPLATE, &Widget::layOut);
    return Template(Widget::TEMPLATE);
}
}

Ref<BasicAnimationAssets> BasicAnimationAssets::addTo(Ref<SceneObject> object)
{
    const auto assets = object->addComponent<BasicAnimationAssets>();
    assets->selectedCellSprite = HudArt::selection();

    assets->cellContentPrefab = templateOf<CellContentWidget>();
    assets->cellContentRootWidgetPrefab = templateOf<CellContentRootWidget>();
    assets->simpleItemPrefab = templateOf<SimpleItemWidget>();
    assets->flyBonusPrefab = templateOf<FlyBonusWidget>();
    assets->objectDeliveryPrefab = templateOf<ObjectDeliveryWidget>();
    assets->removeItemPrefab = templateOf<RemoveItemWidget>();
    assets->cloudInfoWidget = templateOf<CloudInfoWidget>();
    // ItemTrail has two layouts under two keys, which templateOf can't express. No field is set
    // for them either, so a trail has to be asked for by its key.
    Template::add(ItemTrail::SPARKS, &ItemTrail::layOutSparks);
    Template::add(ItemTrail::LINE, &ItemTrail::layOutLine);

    assets->selectedTilePrefab = templateOf<SelectedTileWidget>();
    assets->energyOverlayPrefab = templateOf<EnergyOverlayWidget>();
    assets->workerOverlayPrefab = templateOf<WorkerOverlayWidget>();
    assets->levelOverlayPrefab = templateOf<LevelOverlayWidget>();
    assets->stepWiseFactoryOverlayPrefab = templateOf<StepWiseOverlayWidget>();
    // Field and widget names don't pair up one to one: the removing overlay is laid out by
    // PhasesOverlayWidget.
    assets->removingOverlayPrefab = templateOf<PhasesOverlayWidget>();
    assets->bubbleWidgetPrefab = templateOf<BubbleWidget>();
    assets->buildingInfoOverlayPrefab = templateOf<BuildingInfoOverlayWidget>();
    assets->bonusWorkerOverlayPrefab = templateOf<BonusWorkerOverlayWidget>();

    // The local name and the component's field refer to the same object, so everything set through
    // it below is seen through the assets.
    const auto features = assets->allFeatureAssets = make<AllFeatureAssets>();
    features->lockedFeaturePointer = templateOf<FeatureLockedPointer>();
    features->coreFeatureAssets.pointerProducedItem = templateOf<ProducedItemPointer>();
    features->coreFeatureAssets.pointerToRemove = templateOf<ToRemoveItemPointer>();
    features->coreFeatureAssets.pointerTimer = templateOf<TimerItemPointer>();
    features->ordersFeatureAssets.pointerHeroProduced = templateOf<HeroItemPointer>();
    // Shares the template of the core features, as the mines do further down. Both lines must stay
    // below the one that sets pointerProducedItem, or they would copy a Template without its key.
    features->animalFactoryFeatureAssets.pointerAFProducedItem = features->coreFeatureAssets.pointerProducedItem;
    // Filled by position: experience first, attention pin second. Both values are Templates, so
    // the compiler wouldn't notice a swap.
    features->battlePassFeatureAsset = {templateOf<BpExperienceWidget>(), templateOf<BpAttentionPinWidget>()};
    features->buildingFeatureAssets.pointerBuild = templateOf<BuildItemPointer>();
    features->buildingFeatureAssets.pointerBuildBoth = templateOf<BuildItemPointer::WithBonusWorker>();
    features->cropsFeatureAssets.pointerCropsHarvest = templateOf<CropsHarvestPointer>();
    features->sourceFeatureAssets.pointerSourceRemoving = templateOf<ObstacleItemPointer>();
    features->mineFeatureAssets.pointerProducedItem = features->coreFeatureAssets.pointerProducedItem;
    features->mineFeatureAssets.pointerRemoving = templateOf<ObstacleItemMinePointer>();
    features->bubbleFeatureAssets.pointerBubbleCollect = templateOf<BubblePointer>();
    features->bonusWorkerFeatureAssets.pointerBonusWorkerInfo = templateOf<BonusWorkerPointer>();
    features->communityFeatureAssets.pointerReloading = templateOf<CommunityReloadingPointer>();

    // Relies on the sound types being numbered from 0 without gaps, with SoundFlyBonus as the
    // last. A type added behind it gets no clip unless this bound moves along.
    for (int number = 0; number <= static_cast<int>(SoundType::SoundFlyBonus); ++number) {
        const auto type = static_cast<SoundType>(number);
        // The clip's key is worked out from the type by keyText, so there is no second list of
        // sounds to keep in step.
        assets->soundsContainer.set(type, AudioClip(keyText(type)));
    }
    return assets;
}

}
