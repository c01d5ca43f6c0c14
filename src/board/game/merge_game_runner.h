#pragma once

#include "board/game/board_fwd.h"
#include "board/game/feature_hook_types.h"
#include "board/game/feature_id.h"
#include "board/game/world_bundle.h"
#include "board/model/merge_point.h"
#include "engine/core/task.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

class FlyBonusRenderer;
class IAnimationExtension;
class IBasicAnimationApi;
class IExtraMergeFeature;
class IMergeConsumablesActions;
class IMergeLogicExtension;
class IMergeTableController;
class IMergeWorldController;
class IRenderingApi;
class MergeCloudsLogic;
class MergeFindFigures;
class MergeHintLogic;
class MergeInputHandler;
class MergeMapChecker;
class MergeMechanicsInputHandler;
class MergeObjectDeliveryLogic;
class MergeOrdersLogic;
class MergeProductionLogic;
class MergeRemovingLogic;
class MergeTableCameraLogic;
class MergeTutorialsLogic;
class MergeUserInput;
class WorldIconStorage;
struct MergeTableFeatures;

// The running game on one board, for one visit of its world scene. It owns a working copy of the table, the logics that
// act on it and the world's features, and everybody on the board reaches everybody else through it. The scene owns the
// runner and takes it through its life:
//
//     runner = MergeGameRunner::create(world);
//     runner->setAnimation(boardView);
//     runner->setUserInput(input);
//     co_await runner->startGame();
//     runner->performInitialActions(); // once the scene shows
//     runner->destroy();
class MergeGameRunner : public Object {
public:
    // Throws when the world lists a feature twice.
    static Own<MergeGameRunner> create(Own<IMergeWorldController> worldController);
    explicit MergeGameRunner(Own<IMergeWorldController> worldController); // Without logics and features.

    void setAnimation(Ref<IBasicAnimationApi> basicAnimation) { animation = basicAnimation; }
    void setUserInput(Ref<MergeUserInput> newUserInput);
    Task<> startGame(); // Does nothing while the backend's time is unknown.
    // An exception inside one of these three is logged and reloads the game.
    void performInitialActions();
    void onGameResume();
    void onUpdate();
    void destroy();
    bool isDestroyed() const { return !mergeMechanics; }
    // False once the runner is destroyed, and already when a new log-in begins. Only an open board may be changed.
    bool isOpen() const { return !isDestroyed() && !hasLogInEnded; }

    // ---- The world ----

    const Own<IMergeWorldController> worldController;
    const Own<WorldBundle> worldBundle;
    const Own<WorldIconStorage> worldIconStorage;
    const Own<IMergeTableController> tableController;

    template <class T>
    Own<T> getController() const
    {
        return worldBundle->getController<T>();
    }
    template <class T = IFlyBonusController>
    Own<T> getFlyBonusController(FlyBonusType type) const
    {
        return worldBundle->getFlyBonusController<T>(type);
    }
    const MergeTableFeatures& features() const;
    MergeRules& mergeRules() const;
    std::string currentTableId() const;
    int currentPlayerLevel() const;

    // ---- The board and its logics ----

    const Own<MergeTable> table; // The working copy. Each save copies it again.
    const Own<ManualSubjectContext> gameRunnerContext; // It ends when the board is no longer open.
    Subject<> signalDisplayInGameRoutes; // A move has ended, and no tutorial starts because of it.

    Own<MergeInputHandler> inputHandler;
    Own<MergeMechanics> mergeMechanics;
    Own<MergeProductionLogic> mergeProductionLogic;
    Own<MergeOrdersLogic> mergeOrdersLogic;
    Own<MergeCloudsLogic> cloudsLogic;
    Own<MergeAnimationsLogic> animationsLogic;
    Own<MergeFindFigures> mergeFindFigures;
    Own<MergeMapChecker> mergeMapChecker;
    Own<MergeHintLogic> mergeHint;
    Own<MergeTutorialsLogic> tutorialsLogic;
    Own<MergeMechanicsInputHandler> mechanicsInputHandler;
    Own<MergeRemovingLogic> mergeRemovingLogic;
    Own<MergeObjectDeliveryLogic> mergeObjectDeliveryLogic;
    Own<MergeTableCameraLogic> cameraLogic;
    Own<IMergeConsumablesActions> mergeConsumablesActions; // None until the game starts.

    // Tells the tutorials of something that is no move of the board, so that they may go on or start.
    void refreshTutorials(const MergeMoveResult& forcedResult);

    MergeTable& currentTable() const;
    // Both answer the base cell of an item that covers several, or none. A content is found through its view.
    Own<MergeCell> getCell(MergePoint coordinates) const;
    Own<MergeCell> getCell(const Own<MergeCellContent>& cellContent) const;

    // ---- The view. There is none before setAnimation() and after destroy(). ----

    Ref<IBasicAnimationApi> animation;
    Ref<MergeUserInput> userInput;

    Ref<IRenderingApi> renderingApi() const;
    Ref<TableContentRenderer> tableRenderer() const;
    Ref<CellContentRenderer> getCellContentRenderer(const Own<MergeCellContent>& content) const;
    Ref<CellContentRenderer> getCellContentRenderer(MergePoint point) const;
    int getCellContentRendererDepth(const Own<MergeCellContent>& content) const; // The topmost one without a view.

    // ---- Features. Asking for one that the world doesn't have is logged and answers none. ----

    bool hasFeature(FeatureId id) const;
    template <class T = IExtraMergeFeature>
    Ref<T> getFeature(FeatureId featureId) const
    {
        return as<T>(lookUpFeature(featureId));
    }
    template <class T = IMergeLogicExtension>
    Ref<T> getLogicExtension(FeatureId featureId) const
    {
        return as<T>(lookUpLogicExtension(featureId));
    }
    Ref<IAnimationExtension> getAnimationExtension(FeatureId featureId) const;

    // The triggers below go through the features that accept the content, in the world's order. An exception in one
    // feature skips the later ones and reaches the caller.

    // The first feature that answers decides. All but the first of these need a content that has a view.
    CustomMergeResult triggerFeaturePerformCustomMerge(Own<MergeCell> fromCell, Own<MergeCell> toCell);
    bool triggerFeatureProcessInvalidPointDrop(
        Own<MergeCell> fromCell, Own<MergeCellContent> contentA, MergePoint basePointTo);
    bool triggerFeatureOnMergeItemStatusChange(
        Own<MergeCellContent> content, RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer);
    bool triggerFeatureRechargeCell(Own<MergeCell> cell);
    void triggerFeatureOnCellClick(Own<MergeCell> cell, CellClickType type, Ref<CellContentRenderer> contentRenderer);

    // Every feature hears of new contents, with or without a view.
    void triggerFeatureOnNewContentCreated(Own<MergeCellContent> contentA,
        const std::vector<Own<MergeCellContent>>& newContents, RefererCategory refererCategory);
    void triggerFeatureOnNewContentCreated(
        Own<MergeCellContent> content, RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer);

    // The view hooks reach every feature but Core, and only for a content that has a view.
    void triggerFeatureOnCellUpdated(Own<MergeCell> cell);
    void triggerFeatureUpdateIdleState(Own<MergeCell> cell);
    void triggerFeatureChangeItemPhase(ItemPhaseType type, Own<MergeCell> cell);
    void triggerFeatureInitCell(Own<MergeCell> cell);
    void triggerFeatureInitCell(Own<MergeCell> cell, Ref<CellContentRenderer> contentRenderer);
    void triggerFeatureInitOverlays(Own<MergeCellContent> content);
    void triggerFeatureInitOverlays(Ref<CellContentRenderer> contentRenderer);
    void triggerFeaturePlayIdleAnimation(Ref<CellContentRenderer> contentRenderer);
    void triggerFeatureInitCellCore(Own<MergeCell> cell, Ref<CellContentRenderer> contentRenderer); // Core alone.

    // ---- Flying bonuses ----

    void triggerOnFlyBonusClick(Ref<FlyBonusRenderer> flyBonusRenderer, FlyBonusType flyBonusType);
    // True when the merge has launched a bonus.
    bool triggerOnFlyBonusMergeMove(const std::vector<Own<MergeCellContent>>& newContent, Own<MergeCell> cell);

private:
    void createLogics();
    void registerFeatures();
    void connectFeaturesAndView();
    void startLogics();
    void startTutorials();
    void triggerOnFlyBonusOnGameStart();
    void onLogInEnded();

    void onMergeMechanicsMoveMade(const MergeMoveResult& moveResult);
    void moveMadeTriggerInGameRoutes(const MergeMoveResult& moveResult);
    void tryTriggerFeaturesInGameRoutesSecond();
    void triggerFeaturesInGameRoutes(InGameRoutesMoveType moveType);

    Ref<IExtraMergeFeature> findFeature(FeatureId featureId) const;
    Ref<IExtraMergeFeature> lookUpFeature(FeatureId featureId) const;
    Ref<IMergeLogicExtension> lookUpLogicExtension(FeatureId featureId) const;
    std::vector<Ref<IMergeLogicExtension>> logicExtensions() const;
    Ref<CellContentRenderer> viewShowing(const Own<MergeCellContent>& content) const;
    bool askHandlers(const Own<MergeCellContent>& content, const std::function<bool(IMergeLogicExtension&)>& takes);
    void callViewHandlers(Own<MergeCellContent> content, const std::function<void(IAnimationExtension&)>& call);

    std::vector<Own<IExtraMergeFeature>> registeredFeaturesList;
    bool hasLogInEnded = false;
};

}
