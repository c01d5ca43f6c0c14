/*
 * Connects the manager's signals to what the board draws for the pass. Each item carries an idle
 * flag for its pin, which is worked out here and read by the pin overlay. A spawned piece gets a
 * renderer in launchedExperienceRenderers and an entry in flyingExpStorage, and both must go when
 * it is collected or the pass finishes. Progress for a piece is added when it is collected, not
 * when it appears. Membership in the renderer list decides whether a tap or a drop still counts.
 */
#include "events/battle_pass/board/battle_pass_animation_extension.h"

#include "board/game/all_feature_assets.h"
#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell.h"
#include "board/view/iso_merge_cell.h"
#include "data/records/record_lists.h"
#include "data/storage/secured_key_value.h"
#include "engine/scene/scene_tree.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/board/battle_pass_logic_extension.h"
#include "events/battle_pass/board/bp_attention_pin_renderer.h"
#include "events/battle_pass/board/bp_experience_renderer.h"
#include "events/battle_pass/bp_table_experience.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/records/event_actions.h"
#include "world/board_view/table_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"

#include <algorithm>
#include <utility>

namespace quarrytide {

namespace {
// Recorded pieces are drawn at load only through the positions stored under this key, so changing
// it would leave them out of sight.
constexpr auto PIECE_POSITIONS_KEY = "BattlePass_Exp_Client_Info_Storage";
}

void BattlePassAnimationExtension::initAnimation(Ref<MergeGameRunner> runner)
{
    BaseAnimationExtension::initAnimation(runner);
    // Must be set before the stored pieces are loaded, because loading picks out the entries of
    // this table.
    currentTable = runner->currentTableId();
    guarded([this] { loadStoredPieces(); });

    const auto& context = runner->gameRunnerContext;
    battlePassManager->tableExperienceSpawn.subscribe(
        context, [this](const Own<BpTableExperience>& earned) { spawnExperienceFromCell(earned); });
    battlePassManager->showExperienceFly.subscribe(
        context, [this](const Own<BpTableExperience>& earned) { showExperienceFly(*earned); });
    battlePassManager->signalOnBattlePassFinish.subscribe(context, [this] { cleanUpAllRenderers(); });
    // updateBpPin asks for an overlay of this type, and this factory is what makes it.
    tableContentRenderer().registerOverlayRenderer(
        MergeOverlayType::BattlePassPin, [] { return make<BpAttentionPinRenderer>(); });
}

// ---- Pins ---------------------------------------------------------------------------------------------------------

void BattlePassAnimationExtension::initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> renderer)
{
    // Hundreds of items may hear of each point, so only those whose pin changes are refreshed.
    renderer->subscribeToCellEvent(renderer->context, battlePassManager->signalOnProgressUpdate,
        [self = Ref(this)](Own<MergeCell> cellThen, Ref<CellContentRenderer> view) {
            const auto content = cellThen->content();
            // The flag holds what the pin last showed: if it is true and needsPin now says false,
            // the view is refreshed, while equal values cost nothing more. The subscription hangs
            // on the view's context and not on this extension, hence the test of self.
            if (self && self->needsPin(content) != content->idleBehaviourInfo.shouldShowBpPin)
                self->updateBpPin(cellThen, view);
        });
    renderer->subscribeToCellEvent(renderer->context, battlePassManager->signalOnBattlePassFinish,
        [](Own<MergeCell>, Ref<CellContentRenderer> view) { BattlePassLogicExtension::reinitCell(view); });
    updateBpPin(cell, renderer);
}

void BattlePassAnimationExtension::updateBpPin(const Own<MergeCell>& cell, Ref<CellContentRenderer> renderer)
{
    // The flag has to be written first, because the overlay reads it in playIdleAnimations.
    updateIdleState(cell, renderer);
    renderer->getOrCreateOverlay(MergeOverlayType::BattlePassPin)->playIdleAnimations();
}

void BattlePassAnimationExtension::onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> renderer)
{
    updateIdleState(cell, renderer);
}

void BattlePassAnimationExtension::updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> renderer)
{
    // An empty cell has no flag to set, but the base class still gets its call below.
    if (const auto content = contentOf(cell)) content->idleBehaviourInfo.shouldShowBpPin = needsPin(content);
    BaseAnimationExtension::updateIdleState(cell, renderer);
}

bool BattlePassAnimationExtension::needsPin(const Own<MergeCellContent>& content) const
{
    const auto& pass = battlePassManager->activeBattlePass;
    // An item under a blocking layer gets no pin even if the pass would want one, and no item gets
    // one while the pass is charging.
    return pass && content->blockingLayers == BlockingLayerType::None && pass->shouldShowPin(content)
        && battlePassManager->isBattlePassCharged();
}

// ---- Points -------------------------------------------------------------------------------------------------------

void BattlePassAnimationExtension::showExperienceFly(const BpTableExperience& tableExperience)
{
    // No progress is added here, so if the cell has no view, just the flight is left out.
    if (const auto tile = tableContentRenderer().getIsoMergeCell(tableExperience.cell->coordinates))
        flyPoints(tile->object(), tableExperience.points);
}

void BattlePassAnimationExtension::flyPoints(Ref<SceneObject> from, int points)
{
    animationsLogic().showOtherFlyDestination(
        from, FlyDestinationsType::BattlePass, points, DestinationPositions::Default);
    MergeVibrations::playVibration(MergeVibrationType::CollectBpExperience);
}

// ---- Pieces -------------------------------------------------------------------------------------------------------

void BattlePassAnimationExtension::spawnExperienceFromCell(const Own<BpTableExperience>& tableExperience)
{
    // The cell may be empty by now. A default size then stands in for that of the item when the
    // middle is worked out.
    const auto content = tableExperience->cell->content();
    const Vector2 point = MergePointExtensions::getMiddlePointForSize(
        tableExperience->cell->coordinates, content ? content->item->size : MergeSize());
    // The second iso coordinate goes into z and the height stays 0, so the point (3, 5) becomes
    // (3, 0, 5).
    const Vector3 position{point.x, 0, point.y};
    spawnExperienceVisual(tableExperience, position);
    // Stored at once, so that a piece which is never dragged can also be drawn again at the next
    // load.
    addOrUpdateExperienceClientInfo(tableExperience->objectId, position);
}

void BattlePassAnimationExtension::spawnExperienceVisual(Own<BpExperiencePiece> piece, Vector3 position)
{
    const auto renderer = make<BpExperienceRenderer>(gameRunner()->renderingApi(),
        BpExperienceRenderer::Params{featureAssets()->battlePassFeatureAsset, std::move(piece), this});
    renderer->setPosition(position);
    renderer->setDepth(ZDepth::FlyingDepth, {position.x, position.z});
    renderer->playAppearAnimation();
    launchedExperienceRenderers.push_back(renderer);
}

void BattlePassAnimationExtension::onPieceDropped(const Own<BpExperienceRenderer>& renderer)
{
    // A drag can end after its piece was collected or cleaned up. Storing the position then would
    // bring back an entry that forgetPosition has removed.
    if (std::ranges::count(launchedExperienceRenderers, renderer) > 0)
        addOrUpdateExperienceClientInfo(renderer->piece()->objectId, renderer->currentPosition());
}

void BattlePassAnimationExtension::collectExperiencePiece(const Own<BpExperienceRenderer>& renderer)
{
    // Erasing is also the guard against a second tap: the first removes the renderer and goes on,
    // the next finds nothing to erase, so a piece of 5 points adds 5 and not 10. The argument must
    // be the caller's own handle and not an element of the list, because it is used after the
    // erasure.
    if (std::erase(launchedExperienceRenderers, renderer) == 0) return;
    const auto piece = renderer->piece();
    flyPoints(renderer->itemWidget->object(), piece->points);
    battlePassManager->addProgress(piece->points);
    forgetPosition(piece->objectId);
    savePositions();
    renderer->playRemoveAnimation();
    battlePassManager->experiencePiecesAction({piece}, BpExperienceActionType::Remove);
}

void BattlePassAnimationExtension::cleanUpAllRenderers()
{
    std::vector<Own<BpExperiencePiece>> pieces;
    // The member is emptied before the loop starts, so a tap or a drop that comes in for one of
    // these pieces from here on has no effect.
    for (const auto& renderer : std::exchange(launchedExperienceRenderers, {})) {
        renderer->playRemoveAnimation();
        pieces.push_back(renderer->piece());
        forgetPosition(renderer->piece()->objectId);
    }
    savePositions();
    // One action covers all the pieces, and it goes out with an empty list too when none was on
    // the board.
    battlePassManager->experiencePiecesAction(std::move(pieces), BpExperienceActionType::Remove);
}

// ---- Their positions ----------------------------------------------------------------------------------------------

// A position whose piece the record no longer holds shows nothing.
void BattlePassAnimationExtension::loadStoredPieces()
{
    const auto stored = SecuredKeyValue::read<ObjectDeliveryClientInfoStorage>(PIECE_POSITIONS_KEY);
    if (!stored) return;
    // Entries of other tables are kept as well, because savePositions writes the storage back as a
    // whole and would otherwise lose them.
    flyingExpStorage = *stored;
    for (const ObjectDeliveryClientInfo& entry : flyingExpStorage.objectDeliveryClientInfos) {
        if (entry.tableId != currentTable) continue;
        const auto storage = battlePassManager->battlePassInfo()->getOrCreateStorage(currentTable);
        // The visual is spawned directly and not through spawnExperienceFromCell, which would
        // write to the very list that is being walked.
        if (const auto piece = findRecord(storage->experiencePieces, &BpExperiencePiece::objectId, entry.objectId))
            spawnExperienceVisual(piece, {entry.currentPositionX, 0, entry.currentPositionZ});
    }
}

void BattlePassAnimationExtension::addOrUpdateExperienceClientInfo(const Guid& objectId, Vector3 position)
{
    auto& entries = flyingExpStorage.objectDeliveryClientInfos;
    // The object id is the key, so a piece has one entry: dropped at (2, 3) and later at (4, 1),
    // it keeps the entry and ends with (4, 1).
    const auto known = positionOf(entries, &ObjectDeliveryClientInfo::objectId, objectId);
    ObjectDeliveryClientInfo& entry = known != entries.end() ? *known : entries.emplace_back();
    entry.tableId = currentTable;
    entry.objectId = objectId;
    entry.currentPositionX = position.x;
    entry.currentPositionZ = position.z;
    savePositions();
}

// Changes the copy in memory only. The callers save afterwards, so cleaning up 10 pieces asks for
// one write and not 10.
void BattlePassAnimationExtension::forgetPosition(const Guid& objectId)
{
    std::erase_if(flyingExpStorage.objectDeliveryClientInfos,
        [&](const ObjectDeliveryClientInfo& entry) { return entry.objectId == objectId; });
}

void BattlePassAnimationExtension::savePositions() const
{
    SecuredKeyValue::writeAsyncLater(PIECE_POSITIONS_KEY, flyingExpStorage);
}

}
