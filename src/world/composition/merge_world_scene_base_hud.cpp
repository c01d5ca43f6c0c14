/*
 * Runs the HUD of a world scene: it connects the buttons, starts the counters, keeps the battle
 * pass button up to date and hides the interface when something else needs the screen. The signals
 * are connected while the loading list is being built, and the counters start later from onInit,
 * when the game runner exists. Tutorials and dialogs both fade the same panel, and two flags
 * remember which of them is at work, so that the end of a dialog does not bring back a HUD that a
 * tutorial has hidden. The accessors at the end give other code the buttons and the places to
 * which prizes go.
 */
#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "economy/energy/energy_quantity_auto_update.h"
#include "economy/experience/experience_auto_update.h"
#include "economy/orders/orders_quantity_auto_update.h"
#include "economy/rewards/coins_quantity_auto_update.h"
#include "economy/rewards/crystals_quantity_auto_update.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/battle_pass/screens/battle_pass_button.h"
#include "events/tournament_views/weekend_tournament_auto_update.h"
#include "features/population/population_auto_update.h"
#include "features/workers/worker_quantity_auto_update.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "popups/discoveries/discoveries_quantity_auto_update.h"
#include "popups/market/market_quantity_auto_update.h"
#include "popups/travel/travel_quantity_auto_update.h"
#include "shell/settings/settings_route.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_objectives/daily_objectives_auto_update.h"
#include "shop/piggy_bank/piggy_event_auto_update.h"
#include "shop/sale_icons/sale_icons_list_view.h"
#include "shop/vip/vip_manager.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"
#include "world/feedback/consumable_prize_destination.h"
#include "world/feedback/scene_fly_animation_viewer.h"
#include "world/remove_tool/remove_item_button.h"
#include "world/task_icons/task_icons_list_view.h"

namespace quarrytide {

// ---- Starting the HUD ---------------------------------------------------------------------------------------------

void MergeWorldSceneBase::connectSignals()
{
    dialogViewerWidget->signalOnDialogStarted.AddListener(this, &MergeWorldSceneBase::onDialogStarted);
    dialogViewerWidget->signalOnDialogFinished.AddListener(this, &MergeWorldSceneBase::onDialogFinished);
    // The runner does not exist yet when this is connected. The lambda captures the scene and
    // reads manager at the click, so it passes on the runner that initTable creates later. The
    // discoveries and travel buttons work the same way.
    dailyObjectivesButton()->signalOnClick.AddListener(
        this, [this] { dailyObjectivesAutoUpdate->onClick(manager, this); });
    connectDiscoveriesButton();
    settingsButton->signalOnClick.AddListener(this, &MergeWorldSceneBase::onSettingsClick);
    travelButton()->signalOnClick.AddListener(this, [this] { travelAutoUpdate->onClick(manager, this); });
    removeItemButton->onStart();
    // Bound to the scene's context, so the subscription belongs to this scene although
    // TutorialManager is shared.
    TutorialManager::Instance().hideMainUI.subscribe(context, [this](bool state) { onTutorialStateChanged(state); });
}

void MergeWorldSceneBase::connectDiscoveriesButton()
{
    discoveriesButton()->signalOnClick.AddListener(
        this, [this] { discoveriesQuantityAutoUpdate->onClick(manager, this); });
}

void MergeWorldSceneBase::onSettingsClick()
{
    SettingsRoute::startRoute();
}

void MergeWorldSceneBase::startCounters()
{
    // initAutoUpdate passes over a counter that is not set, so a layout may leave some out.
    // Travel, discoveries and daily objectives are needed all the same, because connectSignals
    // reaches for their buttons without a test.
    initAutoUpdate(travelAutoUpdate);
    initAutoUpdate(experienceAutoUpdate);
    initAutoUpdate(energyQuantityAutoUpdate);
    initAutoUpdate(workerQuantityAutoUpdate);
    initAutoUpdate(populationAutoUpdate);
    initAutoUpdate(coinsQuantityAutoUpdate);
    initAutoUpdate(crystalsQuantityAuto);
    initAutoUpdate(ordersQuantityAutoUpdate);
    initAutoUpdate(discoveriesQuantityAutoUpdate);
    initAutoUpdate(marketQuantityAutoUpdate);
    initAutoUpdate(piggyEventAutoUpdate);
    initAutoUpdate(dailyObjectivesAutoUpdate);
    initAutoUpdate(tournamentAutoUpdate);
}

void MergeWorldSceneBase::initAutoUpdate(const Ref<UIButtonAutoUpdate>& counter)
{
    // onInit has already checked the time, but derived scenes can call this too. The counter gets
    // the runner here, so manager must have been created before.
    if (BackendTime::isTimeValid() && counter) counter->onGameStart(manager);
}

void MergeWorldSceneBase::updateSaleButtons()
{
    saleIconsListView->updateSaleButtons();
}

void MergeWorldSceneBase::followVip()
{
    // Without managerLogic nothing is subscribed and the layouts keep the state they have.
    if (const auto vip = VipManager::Instance().managerLogic)
        vip->isVipActive.subscribe(context, [this](bool isActive) { changeUIIconsLayout(isActive); });
}

void MergeWorldSceneBase::initBattlePassButton()
{
    const BattlePassManager& passes = BattlePassManager::Instance();
    // There are three outcomes: with no active pass the button goes, with the same id it stays
    // untouched, and with another id the old one is removed before a new one is made. That makes
    // it fit to be called again whenever the passes may have changed.
    if (!passes.isBattlePassActive()) return removeBattlePassButton();
    const std::string id = passes.getActiveBattlePassEvent()->battlePassId();
    if (battlePassButton && battlePassButton->battlePassId == id) return;

    removeBattlePassButton();
    const Template prefab = manager->worldIconStorage->battlePassButtons.getExtensionPrefabObject(id);
    battlePassButton = prefab.instantiate<BattlePassButton>(battlePassButtonPlace);
    // If the prefab yields no button, the place stays empty and the prize destination is left as
    // it was.
    if (!battlePassButton) return;
    // The destination object stays the same through every change of button and only its target
    // moves, so battlePass() needs no update.
    battlePassDestination->updateDestination(battlePassButton->object(), battlePassButton);
    battlePassButton->init(id, manager);
}

// The next pass may start in this very frame, and the old button must not hear of it.
void MergeWorldSceneBase::removeBattlePassButton()
{
    // Having no button is a normal case here, since initBattlePassButton calls this before it
    // makes the first one.
    if (!battlePassButton) return;
    battlePassButton->tryDisableBattlePassButton();
    battlePassButton->context->unsubscribeAll();
    battlePassButton->object()->destroy();
}

void MergeWorldSceneBase::changeUIIconsLayout(bool isVipActive)
{
    for (const auto& layout : guiStateLayouts) layout->setState(isVipActive ? UIIconState::Vip : UIIconState::Common);
}

// ---- Hiding it ----------------------------------------------------------------------------------------------------

void MergeWorldSceneBase::onTutorialStateChanged(bool state)
{
    // Remembered for onDialogFinished, which must not show the HUD while a tutorial keeps it
    // hidden.
    tutorialActive = state;
    if (state)
        hidePanel();
    else
        showPanel();
}

void MergeWorldSceneBase::onDialogStarted()
{
    dialogActive = true;
    hidePanel();
    showBoardSigns(false);
}

void MergeWorldSceneBase::onDialogFinished()
{
    // If a dialog starts and ends while tutorialActive is set, the panel stays at alpha 0 and
    // returns when the tutorial lets go. A finish without a start fades nothing either, because
    // dialogActive is false. The flag is cleared only after this test has read it.
    if (!tutorialActive && dialogActive) showPanel();
    dialogActive = false;
    showBoardSigns(true);
}

void MergeWorldSceneBase::showBoardSigns(bool show)
{
    // This asks TutorialManager itself, as the member tutorialActive only follows hideMainUI.
    if (TutorialManager::isTutorialActive()) return; // A tutorial decides for itself which signs the player sees.
    manager->cloudsLogic->changeCloudsInfosVisibility(show);
    manager->mergeMechanics->setPopUpsState(show);
}

void MergeWorldSceneBase::fadePanelTo(float alpha)
{
    // A fade that is still under way is stopped first. If a dialog ends while the panel is fading
    // to 0, that fade is dropped and the one to 1 takes over, so the two never pull at the same
    // alpha.
    tween->stopAllActions(uiPanel1);
    tween->runAction(uiPanel1, UTweenAction::FadeToWidget(0.2f, alpha));
}

void MergeWorldSceneBase::hideAllItemsOnUiPanel(const Ref<ISubjectContext>& hidingContext)
{
    // Works on the active flag of single objects, while fadePanelTo changes the alpha of the whole
    // panel, so neither undoes the other. The objects are gathered first and switched off
    // afterwards.
    std::vector<Ref<SceneObject>> items;
    for (const auto& counter : uiPanel1->object()->componentsInChildren<ConsumableAutoUpdate>())
        items.push_back(counter->object());
    items.push_back(settingsButton->object());
    items.push_back(removeItemButton->object());
    items.push_back(saleIconsListView->object());
    // The task list hides itself and is given the same context, so it returns together with the
    // rest.
    tasksList->hideUntilEnd(hidingContext);

    for (const auto& item : items) {
        // The way back is registered before the item is hidden. The lambda holds its own reference
        // and tests it, because the item may have been destroyed by the time the context ends.
        hidingContext->registerSubscription([item] {
            if (item) item->setActive(true);
        });
        item->setActive(false);
    }
}

// ---- Its parts ----------------------------------------------------------------------------------------------------

// clang-format off
Ref<GGButton> MergeWorldSceneBase::populationButton() const { return populationAutoUpdate->button; }
// These getters read the button through its counter without a test, so the counter must be set in
// the layout before one of them is called.
Ref<GGButton> MergeWorldSceneBase::dailyObjectivesButton() const { return dailyObjectivesAutoUpdate->button; }
Ref<GGButton> MergeWorldSceneBase::workersButton() const { return workerQuantityAutoUpdate->button; }
Ref<GGButton> MergeWorldSceneBase::discoveriesButton() const { return discoveriesQuantityAutoUpdate->button; }
Ref<GGButton> MergeWorldSceneBase::marketButton() const { return marketQuantityAutoUpdate->button; }
Ref<GGButton> MergeWorldSceneBase::travelButton() const { return travelAutoUpdate->button; }
Ref<GGButton> MergeWorldSceneBase::crystalsButton() const { return crystalsQuantityAuto->button; }

auto MergeWorldSceneBase::coins() const -> Destination { return coinsPrizeDestination; }
auto MergeWorldSceneBase::energy() const -> Destination { return energyPrizeDestination; }
auto MergeWorldSceneBase::experience() const -> Destination { return experiencePrizeDestination; }
auto MergeWorldSceneBase::crystals() const -> Destination { return crystalsPrizeDestination; }
auto MergeWorldSceneBase::orders() const -> Destination { return ordersPrizeDestination; }
auto MergeWorldSceneBase::objectDelivery() const -> Destination { return objectDeliveryPrizeDestination; }
auto MergeWorldSceneBase::workers() const -> Destination { return workersPrizeDestination; }
auto MergeWorldSceneBase::piggyEvent() const -> Destination { return piggyEventDestination; }
auto MergeWorldSceneBase::battlePass() const -> Destination { return battlePassDestination; }
auto MergeWorldSceneBase::population() const -> Destination { return populationDestination; }
auto MergeWorldSceneBase::travelItem() const -> Destination { return travelItemDestination; }
auto MergeWorldSceneBase::tournament() const -> Destination { return tournamentDestination; }
Ref<ISceneFlyAnimationViewer> MergeWorldSceneBase::flyAnimationViewer() const { return sceneFlyAnimationViewer; }
// clang-format on

}
