#pragma once

#include "board/view/i_merge_scene.h"
#include "board/view/i_scene_prize_destinations.h"
#include "catalogue/tasks/i_task_list_scene.h"
#include "engine/audio/audio.h"
#include "engine/scene/template.h"
#include "shell/routes/mini_route.h"
#include "shell/scenes/game_scene.h"
#include "world/composition/i_dialog_viewer_scene.h"
#include "world/composition/i_sale_scene.h"

namespace quarrytide {

class BattlePassButton;
class CoinsQuantityAutoUpdate;
class ConsumablePrizeDestination;
class CrystalsQuantityAutoUpdate;
class DailyObjectivesAutoUpdate;
class DiscoveriesQuantityAutoUpdate;
class EnergyQuantityAutoUpdate;
class ExperienceAutoUpdate;
class FloatingDialogViewer;
class GGButton;
class IMergeWorldController;
class IsoMergeBasicAnimation;
class MarketQuantityAutoUpdate;
class MergeGameRunner;
class MergeUserInput;
class MergeWorldRenderer;
class MergeWorldRoot;
class OrdersQuantityAutoUpdate;
class PiggyEventAutoUpdate;
class PopulationAutoUpdate;
class RemoveItemButton;
class SaleIconsListView;
class SceneFlyAnimationViewer;
class SnapshotPanel;
class StateLayout;
class TravelQuantityAutoUpdate;
class UIButtonAutoUpdate;
class UTweenable;
class UTweenManager;
class WeekendTournamentAutoUpdate;
class WorkerQuantityAutoUpdate;

// What a scene is opened with. Each scene has a class of its own.
struct ISceneParams {
    virtual ~ISceneParams() = default;
};

enum class UIIconState { Common = 0, Vip = 1 };

// What the scenes of both worlds share. Behind the loading screen it loads the island's map, creates the board's view
// and the game runner, and starts the HUD. Once it shows, it plans the flows that greet the player. When it goes, the
// running game ends with it.
class MergeWorldSceneBase : public GameScene,
                            public IMergeScene,
                            public IScenePrizeDestinations,
                            public ITaskListScene,
                            public IDialogViewerScene,
                            public ISaleScene {
public:
    // Each of these falls back to the main world when no world scene is open.
    static void openCurrentScene(Own<ILoadingTaskV2> additionalTask = {});
    static Own<ILoadingTaskV2> getCurrentSceneOpenTask();

    static Ref<MergeGameRunner> getGameRunnerFromActiveScene(); // None unless a world scene is open.

    // ---- Set by the layout ----

    Template worldRendererPrefab;
    Ref<SceneFlyAnimationViewer> sceneFlyAnimationViewer;
    Ref<TopPanel> topPanel;
    Ref<TaskIconsListView> tasksList;
    Ref<SaleIconsListView> saleIconsListView;
    Ref<MainDialogViewer> dialogViewerWidget;
    Ref<FloatingDialogViewer> floatingDialogViewer;
    Ref<SnapshotPanel> snapshotPanel;
    Ref<RemoveItemButton> removeItemButton;
    AudioClip Sound_Background;
    Ref<UTweenable> uiPanel1; // The HUD as a whole.
    Ref<UTweenManager> tween;
    Ref<GGButton> settingsButton;
    Ref<SceneObject> battlePassButtonPlace;
    std::vector<Ref<StateLayout>> guiStateLayouts; // Their states are those of UIIconState.

    Own<ConsumablePrizeDestination> ordersPrizeDestination, objectDeliveryPrizeDestination, piggyEventDestination,
        energyPrizeDestination, experiencePrizeDestination, coinsPrizeDestination, crystalsPrizeDestination,
        workersPrizeDestination, populationDestination, battlePassDestination, travelItemDestination,
        tournamentDestination;

    Ref<ExperienceAutoUpdate> experienceAutoUpdate;
    Ref<PopulationAutoUpdate> populationAutoUpdate;
    Ref<CoinsQuantityAutoUpdate> coinsQuantityAutoUpdate;
    Ref<CrystalsQuantityAutoUpdate> crystalsQuantityAuto;
    Ref<MarketQuantityAutoUpdate> marketQuantityAutoUpdate;
    Ref<PiggyEventAutoUpdate> piggyEventAutoUpdate;
    Ref<DailyObjectivesAutoUpdate> dailyObjectivesAutoUpdate;
    Ref<TravelQuantityAutoUpdate> travelAutoUpdate;
    Ref<WeekendTournamentAutoUpdate> tournamentAutoUpdate;
    Ref<OrdersQuantityAutoUpdate> ordersQuantityAutoUpdate;
    Ref<EnergyQuantityAutoUpdate> energyQuantityAutoUpdate;
    Ref<WorkerQuantityAutoUpdate> workerQuantityAutoUpdate;
    Ref<DiscoveriesQuantityAutoUpdate> discoveriesQuantityAutoUpdate;

    // ---- Set while the scene opens ----

    Own<ISceneParams> sceneParams;
    Own<IMergeWorldController> worldController;
    Ref<MergeWorldRoot> worldRoot;
    Ref<MergeWorldRenderer> worldRenderer;
    Ref<IsoMergeBasicAnimation> mergeAnimation;
    Ref<MergeUserInput> userInput;
    Own<MergeGameRunner> manager;
    Ref<MergeWorldSceneBase> currentLoadedScene; // The scene itself, once its game runs.

    // ---- Opening ----

    virtual void init(Own<IMergeWorldController> world, Own<ISceneParams> params);
    virtual void openScene(Own<ILoadingTaskV2> additionalTask) = 0; // Opens the same world anew.
    virtual Own<ILoadingTaskV2> getOpenSceneTask() = 0;

    Own<ILoadingTaskV2> getBeforeStartLoadingTask() override;
    void onSetSceneDepth(int depth) override { onSetUiDepth(depth + 5); }
    void onStartFullyVisible() override;
    void paused(bool pause) override;
    void disabled() override;

    // ---- The HUD ----

    Ref<GGButton> populationButton() const;
    Ref<GGButton> dailyObjectivesButton() const;
    Ref<GGButton> workersButton() const;
    Ref<GGButton> discoveriesButton() const;
    Ref<GGButton> marketButton() const;
    Ref<GGButton> travelButton() const;
    Ref<GGButton> crystalsButton() const;

    void hideAllItemsOnUiPanel(const Ref<ISubjectContext>& hidingContext); // They return when the context ends.
    void updateSaleButtons() override;
    void initBattlePassButton(); // Places, replaces or removes it, to match the pass that is active.
    void changeUIIconsLayout(bool isVipActive);
    void onDialogStarted();
    void onDialogFinished();

    Destination coins() const override;
    Destination energy() const override;
    Destination experience() const override;
    Destination crystals() const override;
    Destination orders() const override;
    Destination objectDelivery() const override;
    Destination workers() const override;
    Destination piggyEvent() const override;
    Destination battlePass() const override;
    Destination population() const override;
    Destination travelItem() const override;
    Destination tournament() const override;
    Ref<ISceneFlyAnimationViewer> flyAnimationViewer() const override;
    Ref<TopPanel> topPanelWidget() const override { return topPanel; }
    Ref<TaskIconsListView> taskIconsViewWidget() const override { return tasksList; }
    Ref<MainDialogViewer> dialogViewer() const override { return dialogViewerWidget; }

    Own<InGameEventInfo> inGameEventInfo() const override { return make<InGameEventInfo>(); }
    bool canBakeAllPopUps() const override { return true; }

protected:
    virtual Vector2 cameraStartPosition() const = 0;
    virtual void onInit();
    virtual void onSetUiDepth(int depth); // Places the panels that lie above the HUD.
    virtual void startLaunchTasks(); // Lets the offers watch the board.
    virtual void initButtonsExternal() { } // For buttons that only one world has.

    void initAutoUpdate(const Ref<UIButtonAutoUpdate>& counter);
    void connectDiscoveriesButton();
    void showOnLaunchRoutes();
    bool drawsBelowInterface() const override { return true; }

private:
    Task<> loadMergeLocation(Own<ILoadingTaskContext> progress);
    Task<> renderWorld(Own<ILoadingTaskContext> progress);
    void createWorldRenderer();
    void initTable();
    Own<ILoadingTaskV2> getExtraBeforeStartLoadingTask(); // Connects the signals.
    void showMiniRoutes(); // All of them see what the earlier ones have shown.
    void showInGameRoutes() { } // The flows that a move can bring are planned by the board's features.
    void connectSignals();
    void onSettingsClick();
    void followVip();
    void startCounters();
    void removeBattlePassButton();

    void onTutorialStateChanged(bool state);
    void showBoardSigns(bool show);
    void hidePanel() { fadePanelTo(0); }
    void showPanel() { fadePanelTo(1); }
    void fadePanelTo(float alpha);

    Ref<BattlePassButton> battlePassButton;
    bool dialogActive = false;
    bool tutorialActive = false; // A tutorial hides the HUD.
};

}
