/*
 * Registers the features of a board and passes the board's events on to them. registerFeatures
 * fills registeredFeaturesList, and the feature hooks then walk that list in the order of
 * registration, through either the logic or the animation extensions. Some hooks ask one feature
 * after another until one takes the call, while others notify each feature that accepts the
 * content. The end of a move reaches all logic extensions first and triggers their in-game routes
 * afterwards. Flying bonuses don't use the list: their controllers come from worldBundle.
 */
#include "board/game/merge_game_runner.h"

#include "board/game/content_of.h"
#include "board/game/i_animation_extension.h"
#include "board/game/i_extra_merge_feature.h"
#include "board/game/i_extra_merge_feature_factory.h"
#include "board/game/i_fly_bonus_controller.h"
#include "board/game/i_merge_logic_extension.h"
#include "board/game/i_merge_world_controller.h"
#include "board/rules/merge_move_result.h"
#include "board/tables/table_ids.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/cell_content_renderer.h"

namespace quarrytide {

// ---- Registration and look-up ----

void MergeGameRunner::registerFeatures()
{
    // Registration takes two passes. Every feature is created and given initFeature before the
    // first logic extension gets initExtension, so an extension can look up any other feature by
    // then. During initFeature only the feature itself and those created earlier can be found.
    for (const auto& factory : worldController->featureFactoriesList()) {
        const auto feature = factory->createFeature();
        // Ids must be unique because findFeature returns the first match, and a second feature
        // with the same id could never be looked up. The check has to come before push_back, or
        // the feature would find itself and count as its own duplicate.
        if (hasFeature(feature->featureId())) throw std::logic_error("Register Feature Duplication");
        registeredFeaturesList.push_back(feature);
        feature->initFeature(this);
    }
    for (const auto& logic : logicExtensions()) logic->initExtension(this);
}

Ref<IExtraMergeFeature> MergeGameRunner::findFeature(FeatureId featureId) const
{
    // A miss here is silent, which suits hasFeature: registration expects not to find the id.
    // Callers that want a miss logged go through lookUpFeature.
    for (const auto& feature : registeredFeaturesList)
        if (feature->featureId() == featureId) return feature;
    return {};
}

bool MergeGameRunner::hasFeature(FeatureId id) const
{
    return findFeature(id) != nullptr;
}

Ref<IExtraMergeFeature> MergeGameRunner::lookUpFeature(FeatureId featureId) const
{
    const auto feature = findFeature(featureId);
    // The miss is only logged. The caller still gets an empty reference and has to check it.
    if (!feature) logInfo("Try get not registered feature " + enumName(featureId));
    return feature;
}

Ref<IMergeLogicExtension> MergeGameRunner::lookUpLogicExtension(FeatureId featureId) const
{
    // An empty result has two meanings: the feature isn't registered, which is logged, or it is
    // registered but has no logic extension, which isn't.
    if (const auto feature = findFeature(featureId)) return feature->mergeLogicExtension();
    logInfo("Try get logic extension from not registered feature " + enumName(featureId));
    return {};
}

Ref<IAnimationExtension> MergeGameRunner::getAnimationExtension(FeatureId featureId) const
{
    const auto feature = lookUpFeature(featureId);
    // Empty for an unregistered feature, which lookUpFeature has already logged, and also for a
    // feature that has no animation extension.
    return feature ? feature->animationExtension() : nullptr;
}

std::vector<Ref<IMergeLogicExtension>> MergeGameRunner::logicExtensions() const
{
    // Built anew on each call, so a loop over the result isn't disturbed if a handler changes
    // registeredFeaturesList. Features without a logic extension are left out, which is why
    // callers dereference the entries without a check.
    std::vector<Ref<IMergeLogicExtension>> extensions;
    for (const auto& feature : registeredFeaturesList)
        if (const auto logic = feature->mergeLogicExtension()) extensions.push_back(logic);
    return extensions;
}

// ---- The end of a move ----

void MergeGameRunner::onMergeMechanicsMoveMade(const MergeMoveResult& moveResult)
{
    // Without a valid backend time the move passes unnoticed by the features: neither onMoveEnd
    // nor the in-game routes run, and nothing is kept for later.
    if (!BackendTime::isTimeValid()) return;
    // All extensions finish onMoveEnd before the first route is triggered, so a route sees what
    // the whole move has changed. An exception here isn't caught, unlike one from a route, and
    // would skip the routes altogether.
    for (const auto& logic : logicExtensions()) logic->onMoveEnd(moveResult);
    moveMadeTriggerInGameRoutes(moveResult);
}

void MergeGameRunner::moveMadeTriggerInGameRoutes(const MergeMoveResult& moveResult)
{
    using enum InGameRoutesMoveType;
    const MoveType type = moveResult.moveType;
    // The start of the game passes through both conditions. It triggers OnWorldLaunch here and
    // then AnyMoveResult below, since OnGameStart isn't Unknown either. On the second table with
    // an unfinished introduction the order turns round: AnyMoveResult comes at once and
    // OnWorldLaunch only when the introduction ends.
    if (type == MoveType::OnGameStart) {
        if (currentTableId() == SECOND_TABLE_ID)
            tryTriggerFeaturesInGameRoutesSecond();
        else
            triggerFeaturesInGameRoutes(OnWorldLaunch);
    }
    // One trigger at most comes from this line: a CellMerge gives Merge and not AnyMoveResult as
    // well, any other known type gives AnyMoveResult, and Unknown gives nothing.
    if (type != MoveType::Unknown) triggerFeaturesInGameRoutes(type == MoveType::CellMerge ? Merge : AnyMoveResult);
}

// A newcomer to the second world sees its introduction before any of the features' pop-ups.
void MergeGameRunner::tryTriggerFeaturesInGameRoutesSecond()
{
    // The waiting subscription below is bound to gameRunnerContext, so unsubscribeAll on closing
    // the board or after a new log-in also cancels a launch that is still outstanding.
    const auto launch = [this] { triggerFeaturesInGameRoutes(InGameRoutesMoveType::OnWorldLaunch); };
    TutorialProgress& introduction = *TutorialManager::Instance().TutorialFirstLaunchSecondWorld;
    if (introduction.isFinished())
        launch();
    else
        introduction.onFinished.subscribe(gameRunnerContext, launch);
}

// What a feature plans lasts as long as the board. A context for each call would stay behind after every move.
void MergeGameRunner::triggerFeaturesInGameRoutes(InGameRoutesMoveType moveType)
{
    for (const auto& logic : logicExtensions()) {
        // The try block sits inside the loop so that a feature that throws is logged and the ones
        // after it still get their trigger.
        try {
            logic->triggerInGameRoutes(moveType, gameRunnerContext);
        } catch (...) {
            logException("[Caught] Trigger Features In Game Routes: " + messageOf(std::current_exception()));
        }
    }
}

// ---- The hooks of the logic extensions ----

// The content's view, once it is bound to a cell.
Ref<CellContentRenderer> MergeGameRunner::viewShowing(const Own<MergeCellContent>& content) const
{
    // A view whose currentContent is empty counts as no view. Callers use the result as the
    // condition for bothering the features at all.
    const auto view = content ? getCellContentRenderer(content) : nullptr;
    return view && view->currentContent ? view : nullptr;
}

// Goes through the features that accept the content until one of them takes the call.
bool MergeGameRunner::askHandlers(
    const Own<MergeCellContent>& content, const std::function<bool(IMergeLogicExtension&)>& takes)
{
    // The order of registration decides who is asked first, and any_of stops at the first true.
    // Features that reject the content are passed over without a call to takes. With no taker the
    // result is false.
    return std::ranges::any_of(
        logicExtensions(), [&](const auto& logic) { return logic->isCorrectFeature(content) && takes(*logic); });
}

CustomMergeResult MergeGameRunner::triggerFeaturePerformCustomMerge(Own<MergeCell> fromCell, Own<MergeCell> toCell)
{
    const auto dragged = contentOf(fromCell);
    const auto target = contentOf(toCell);
    // A merge needs an item on both sides, so an empty cell ends the search before a feature is
    // asked.
    if (!dragged || !target) return CustomMergeResult::Unknown;
    for (const auto& logic : logicExtensions()) {
        // Accepting one of the two items is enough. A feature that knows only the target still
        // gets to decide about a foreign item dropped on it.
        if (!logic->isCorrectFeature(dragged) && !logic->isCorrectFeature(target)) continue;
        const CustomMergeResult result = logic->performCustomMerge(fromCell, toCell);
        // Unknown means that the feature leaves the merge to others. If the first feature answers
        // Unknown and the second anything else, the second answer is returned and a third feature
        // isn't asked, so two features can't both act on the same pair.
        if (result != CustomMergeResult::Unknown) return result;
    }
    return CustomMergeResult::Unknown;
}

bool MergeGameRunner::triggerFeatureProcessInvalidPointDrop(
    Own<MergeCell> fromCell, Own<MergeCellContent> contentA, MergePoint basePointTo)
{
    // Content without a bound view gives false straight away, just as if no feature had wanted the
    // drop.
    return viewShowing(contentA) && askHandlers(contentA, [&](IMergeLogicExtension& logic) {
        return logic.processInvalidPointDrop(fromCell, contentA, basePointTo);
    });
}

bool MergeGameRunner::triggerFeatureOnMergeItemStatusChange(
    Own<MergeCellContent> content, RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer)
{
    // The condition looks at the content's own view, but the features receive the renderer that
    // the caller passed in. The two aren't compared.
    return viewShowing(content) && askHandlers(content, [&](IMergeLogicExtension& logic) {
        return logic.onMergeItemStatusChange(content, refererCategory, contentRenderer);
    });
}

bool MergeGameRunner::triggerFeatureRechargeCell(Own<MergeCell> cell)
{
    const auto content = contentOf(cell);
    return viewShowing(content)
        && askHandlers(content, [&](IMergeLogicExtension& logic) { return logic.rechargeCell(cell); });
}

void MergeGameRunner::triggerFeatureOnCellClick(
    Own<MergeCell> cell, CellClickType type, Ref<CellContentRenderer> contentRenderer)
{
    const auto content = contentOf(cell);
    if (!viewShowing(content)) return;
    // The answer is negated because askHandlers stops at true: a feature that returns false from
    // onCellClick ends the round. If three matching features would answer true, false and true,
    // the third never hears of the click.
    askHandlers(content, [&](IMergeLogicExtension& logic) { return !logic.onCellClick(cell, type, contentRenderer); });
}

void MergeGameRunner::triggerFeatureOnNewContentCreated(Own<MergeCellContent> contentA,
    const std::vector<Own<MergeCellContent>>& newContents, RefererCategory refererCategory)
{
    // Each new item goes through all features before the next item is taken. There is no
    // viewShowing check here, so a handler is also called for an item whose view isn't bound yet.
    for (const auto& content : newContents)
        for (const auto& logic : logicExtensions())
            if (logic->isCorrectFeature(content))
                logic->onNewContentCreated(contentA, content, refererCategory, getCellContentRenderer(content));
}

void MergeGameRunner::triggerFeatureOnNewContentCreated(
    Own<MergeCellContent> content, RefererCategory refererCategory, Ref<CellContentRenderer> contentRenderer)
{
    // Every feature that accepts the content is told; none can stop the round. The renderer is
    // handed on as it came.
    for (const auto& logic : logicExtensions())
        if (logic->isCorrectFeature(content)) logic->onNewContentCreated(content, refererCategory, contentRenderer);
}

// ---- The hooks of the animation extensions ----

void MergeGameRunner::callViewHandlers(
    Own<MergeCellContent> content, const std::function<void(IAnimationExtension&)>& call)
{
    for (const auto& feature : registeredFeaturesList) {
        // Core is left out of all the hooks that go through here. Its initCell is reached
        // separately, by triggerFeatureInitCellCore.
        if (feature->featureId() == FeatureId::Core) continue;
        const auto logic = feature->mergeLogicExtension();
        const auto look = feature->animationExtension();
        // The logic extension decides whether the feature accepts the content, and the animation
        // extension does the work. A feature that has only one of the two gets no calls from here.
        if (logic && look && logic->isCorrectFeature(content)) call(*look);
    }
}

void MergeGameRunner::triggerFeatureOnCellUpdated(Own<MergeCell> cell)
{
    // A view is found only if the cell has content, which is what makes reading cell->content() on
    // the next line possible. The other hooks that take a cell rely on the same check.
    if (const auto view = viewShowing(contentOf(cell)))
        callViewHandlers(cell->content(), [&](IAnimationExtension& look) { look.onCellUpdated(cell, view); });
}

void MergeGameRunner::triggerFeatureUpdateIdleState(Own<MergeCell> cell)
{
    if (const auto view = viewShowing(contentOf(cell)))
        callViewHandlers(cell->content(), [&](IAnimationExtension& look) { look.updateIdleState(cell, view); });
}

void MergeGameRunner::triggerFeatureChangeItemPhase(ItemPhaseType type, Own<MergeCell> cell)
{
    // The view is only a condition here and isn't passed on, unlike in the two hooks above.
    if (viewShowing(contentOf(cell)))
        callViewHandlers(cell->content(), [&](IAnimationExtension& look) { look.changeItemPhase(cell, type); });
}

void MergeGameRunner::triggerFeatureInitCell(Own<MergeCell> cell)
{
    // The view may be empty at this point; the overload below checks for that and then does
    // nothing.
    triggerFeatureInitCell(cell, viewShowing(contentOf(cell)));
}

void MergeGameRunner::triggerFeatureInitCell(Own<MergeCell> cell, Ref<CellContentRenderer> contentRenderer)
{
    // The renderer must show some content, but it isn't compared with the cell's, so a caller may
    // pass a view other than the cell's own.
    if (contentRenderer && contentRenderer->currentContent && contentOf(cell))
        callViewHandlers(cell->content(), [&](IAnimationExtension& look) { look.initCell(cell, contentRenderer); });
}

void MergeGameRunner::triggerFeatureInitOverlays(Own<MergeCellContent> content)
{
    if (const auto view = viewShowing(content))
        callViewHandlers(content, [&](IAnimationExtension& look) { look.initOverlays(view, content); });
}

void MergeGameRunner::triggerFeatureInitOverlays(Ref<CellContentRenderer> contentRenderer)
{
    // The content is taken from the renderer itself, so this also works for a view that no cell is
    // known for.
    if (const auto content = contentRenderer ? contentRenderer->currentContent : nullptr)
        callViewHandlers(content, [&](IAnimationExtension& look) { look.initOverlays(contentRenderer, content); });
}

void MergeGameRunner::triggerFeaturePlayIdleAnimation(Ref<CellContentRenderer> contentRenderer)
{
    if (const auto content = contentRenderer ? contentRenderer->currentContent : nullptr)
        callViewHandlers(content, [&](IAnimationExtension& look) { look.playIdleAnimation(contentRenderer); });
}

void MergeGameRunner::triggerFeatureInitCellCore(Own<MergeCell> cell, Ref<CellContentRenderer> contentRenderer)
{
    // The conditions are those of triggerFeatureInitCell, but Core isn't asked whether it accepts
    // the content.
    if (!contentRenderer || !contentRenderer->currentContent || !contentOf(cell)) return;
    if (const auto core = getAnimationExtension(FeatureId::Core)) core->initCell(cell, contentRenderer);
}

// ---- Flying bonuses ----

void MergeGameRunner::triggerOnFlyBonusOnGameStart()
{
    for (const auto& controller : worldBundle->flyBonusControllersList()) controller->onGameStart(this);
}

void MergeGameRunner::triggerOnFlyBonusClick(Ref<FlyBonusRenderer> flyBonusRenderer, FlyBonusType flyBonusType)
{
    // Every controller that handles this type gets the click, not just the first one.
    for (const auto& controller : worldBundle->flyBonusControllersList())
        if (controller->isCorrectFlyBonus(flyBonusType)) controller->clickedOnBonus(flyBonusRenderer);
}

bool MergeGameRunner::triggerOnFlyBonusMergeMove(
    const std::vector<Own<MergeCellContent>>& newContent, Own<MergeCell> cell)
{
    // The first controller that returns true ends the round, and those after it don't learn of the
    // merge.
    return std::ranges::any_of(worldBundle->flyBonusControllersList(),
        [&](const auto& controller) { return controller->onMergeMove(newContent, cell); });
}

}
