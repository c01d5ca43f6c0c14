#pragma once

#include "board/game/board_logic.h"
#include "board/game/game_move_info.h"

#include <optional>

namespace quarrytide {

struct RayHit;
struct TableCloudInfo;

// The fog of a running board. It follows the world's locks, answers taps on fog and opens zones.
class MergeCloudsLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    void onGameStart();

    // Each answers none when there is no such zone.
    const TableCloudInfo* getCloudInfo(const std::string& cloudId) const;
    const TableCloudInfo* getCloudInfoByPoint(MergePoint point) const; // Locked zones only.
    const TableCloudInfo* getCurrentCloudInfo() const;
    bool isZoneCleared(const std::string& cloudId) const;

    void changeCloudsInfosVisibility(bool visible);

    void triggerDropInCloud(std::optional<Vector2> position, const std::optional<GameMoveInfo>& enforcedMove);
    bool triggerDropFogDestruction(const std::vector<RayHit>& hits); // True when a zone's button was hit.
};

}
