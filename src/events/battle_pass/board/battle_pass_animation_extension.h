#pragma once

#include "board/game/base_animation_extension.h"
#include "features/records/objects_delivery.h"

#include <string>
#include <vector>

namespace quarrytide {

class BattlePassManager;
class BpExperienceRenderer;
class SceneObject;
struct BpExperiencePiece;
struct BpTableExperience;

// What the board shows of the battle pass: pins on the items that earn points, and the points on their way to the HUD.
// In a kind that asks for it, points lie on the board as pieces until they are tapped. The pieces belong to the player
// record; where they lie is known to this device only. Positions are iso positions.
class BattlePassAnimationExtension final : public BaseAnimationExtension {
public:
    explicit BattlePassAnimationExtension(Ref<BattlePassManager> manager)
        : battlePassManager(manager)
    {
    }

    std::vector<Own<BpExperienceRenderer>> launchedExperienceRenderers; // The oldest first.

    void initAnimation(Ref<MergeGameRunner> runner) override;
    void initCell(const Own<MergeCell>& cell, Ref<CellContentRenderer> renderer) override;
    void onCellUpdated(const Own<MergeCell>& cell, Ref<CellContentRenderer> renderer) override;
    void updateIdleState(const Own<MergeCell>& cell, Ref<CellContentRenderer> renderer) override;

    // Both do nothing for a piece that has left the board.
    void collectExperiencePiece(const Own<BpExperienceRenderer>& renderer);
    void onPieceDropped(const Own<BpExperienceRenderer>& renderer);

private:
    bool needsPin(const Own<MergeCellContent>& content) const;
    void updateBpPin(const Own<MergeCell>& cell, Ref<CellContentRenderer> renderer);

    void showExperienceFly(const BpTableExperience& tableExperience);
    void flyPoints(Ref<SceneObject> from, int points);
    void spawnExperienceFromCell(const Own<BpTableExperience>& tableExperience);
    void spawnExperienceVisual(Own<BpExperiencePiece> piece, Vector3 position);
    void cleanUpAllRenderers();

    void loadStoredPieces();
    void addOrUpdateExperienceClientInfo(const Guid& objectId, Vector3 position);
    void forgetPosition(const Guid& objectId);
    void savePositions() const;

    const Ref<BattlePassManager> battlePassManager;
    ObjectDeliveryClientInfoStorage flyingExpStorage; // The positions of the pieces on both boards.
    std::string currentTable;
};

}
