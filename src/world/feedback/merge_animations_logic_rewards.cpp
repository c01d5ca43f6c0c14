/*
 * Plays what the player sees, hears and feels when something is collected, and shows toasts about
 * cells. Collecting passes the amount and origin to the consumables actions, then adds the sound,
 * the feature trigger and the vibration. Local toasts are placed at a cell's renderer, while plain
 * ones carry only a text and a depth. Flights to other destinations depend on one flag, which
 * disableFlyAnimations() clears for the lifetime of a context.
 */
#include "board/game/merge_game_runner.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_merge_consumables_actions.h"
#include "board/view/i_rendering_api.h"
#include "data/translations/translation.h"
#include "services/analytics/analytics_manager.h"
#include "shell/scenes/game_scene.h"
#include "world/board_view/basic_animation_assets.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/table_content_renderer.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"
#include "world/iso/merge_user_input.h"

namespace quarrytide {

namespace {
// Null when the storage has no element for the currency; the toast is then built without a
// picture.
Own<Picture> getSprite(PaymentCurrency currency, const WorldIconStorage& worldIconStorage)
{
    const WorldUiElementStorage* icons = worldIconStorage.getUiElementStorage(currency);
    return icons ? icons->sprite : nullptr;
}
}

// ---- Rewards --------------------------------------------------------------------------------------------------------

void MergeAnimationsLogic::collectConsumables(
    const MergeItemInfo& info, const Own<MergeCellContent>& content, Vector3 origin, DestinationPositions positions)
{
    // The type is read off the item and the amount off info, so content and its item must not be
    // null here.
    collectFixedConsumables(content, content->item->mergeConsumableType, MergeConsumableSource::PickFromBoard,
        info.consumeAmount, origin, positions);
}

void MergeAnimationsLogic::collectFixedConsumables(const Own<MergeCellContent>& content, MergeConsumableType type,
    MergeConsumableSource source, int amount, Vector3 origin, DestinationPositions positions)
{
    IMergeConsumablesActions& actions = *gameRunner->mergeConsumablesActions;
    if (MergeRules::isOrderItem(type)) {
        actions.collectIngredient(content, type, source, amount, origin, positions);
        playSound(SoundType::SoundCollectCrops);
    } else {
        actions.collectConsumables(content, type, source, amount, origin, positions);
        playSound(SoundType::SoundDiscoveryBonus);
    }
    // The feature trigger is given the renderer, so content without one is collected without the
    // trigger. The vibration plays either way.
    if (const auto view = viewOf(content))
        gameRunner->triggerFeatureOnMergeItemStatusChange(content, RefererCategory::CollectConsumables, view);
    MergeVibrations::playVibration(MergeVibrationType::CollectConsumable);
}

void MergeAnimationsLogic::showOtherFlyDestination(
    Ref<SceneObject> mapTransform, FlyDestinationsType type, int amount, DestinationPositions positions)
{
    // While flights are off, the sound is dropped along with the flight. collectFixedConsumables()
    // doesn't test this flag.
    if (!isFlyAnimationEnable) return;
    const Vector3 origin = gameRunner->userInput->convertMapToScreenCoordinates(mapTransform);
    gameRunner->mergeConsumablesActions->showFlyDestination(type, amount, origin, positions);
    playSound(SoundType::SoundDiscoveryBonus);
}

void MergeAnimationsLogic::disableFlyAnimations(Ref<ISubjectContext> context)
{
    isFlyAnimationEnable = false;
    // The callback holds a Ref and tests it, because the context can outlive this object; a bare
    // pointer would then dangle.
    lifetime(context).registerSubscription([self = Ref(this)] {
        if (self) self->enableFlyAnimation();
    });
}

// ---- Toasts ---------------------------------------------------------------------------------------------------------

void MergeAnimationsLogic::showMergeBonusAnimation(
    const Own<MergeCellContent>& content, const std::string& text, float delay)
{
    // The renderer gives the toast its place, so without one no toast is shown.
    const auto view = viewOf(content);
    if (!view) return;
    const LocalToastConfig toast{
        .text = text,
        .toastPosition = gameRunner->userInput->convertMapToScreenCoordinates(view->transform()),
        .localToastType = LocalToastConfig::LocalToastType::MergeBonus,
        .depth = gameRunner->getCellContentRendererDepth(content),
    };
    GameScene::activeScene()->showLocalToast(toast, delay);
}

void MergeAnimationsLogic::showLocalToast(const Own<MergeCellContent>& content, const std::string& message,
    PaymentCurrency currency, float delay, Ref<CellContentRenderer> view)
{
    // A renderer passed in wins over the one found from content. Content is needed all the same:
    // if it is null nothing is shown, even with a view given.
    if (!view) view = viewOf(content);
    if (!content || !view) return;
    // Place and depth both come from this view, so the toast fits the renderer that the caller
    // chose.
    const LocalToastConfig toast{
        .text = message,
        .sprite = getSprite(currency, *gameRunner->worldIconStorage),
        .toastPosition = gameRunner->userInput->convertMapToScreenCoordinates(view->transform()),
        .audioClip = getToastAudioClip(currency),
        .localToastType = LocalToastConfig::LocalToastType::ImageWithMessage,
        .depth = view->getItemSavedDepth(),
    };
    GameScene::activeScene()->showLocalToast(toast, delay);
}

AudioClip MergeAnimationsLogic::getToastAudioClip(PaymentCurrency currency) const
{
    // Population is the one currency with a sound; the others get an empty clip.
    if (currency != PaymentCurrency::Population) return {};
    return tableRenderer().renderingApi->animationAssets().getSoundByType(SoundType::SoundPopulationProfit);
}

void MergeAnimationsLogic::showCollectableRequiresHigherLevel(const Own<MergeCellContent>& content)
{
    showMessageAbout(content, Translation::_("Merge this item to collect next tier"));
}

void MergeAnimationsLogic::showTapeInfo(const Own<MergeCellContent>& content)
{
    showMessageAbout(content, Translation::_(content->item->itemInfo));
}

void MergeAnimationsLogic::showMessageAbout(const Own<MergeCellContent>& content, const std::string& text) const
{
    // This toast has no place on the board, so no renderer is looked up here and content only sets
    // the depth.
    GameScene::activeScene()->showToast(
        ToastConfig{.text = text, .depth = gameRunner->getCellContentRendererDepth(content)});
}

}
