#pragma once

#include "board/game/board_logic.h"
#include "board/game/game_move_info.h"
#include "engine/core/task.h"

#include <optional>

namespace quarrytide {

class CloudWidget;
class IExperienceLockController;
struct InGameEventInfo;
struct RayHit;
struct TableCloudInfo;

// The fog of a running board. The world's lock controller decides which zones are locked and which could be opened;
// this logic shows that, answers taps on fog and asks the controller to open zones. A zone that opens is free at once,
// and its items are uncovered when its animation has ended.
class MergeCloudsLogic : public BoardLogic {
public:
    using BoardLogic::BoardLogic;

    void onGameStart();

    // Each answers none when there is no such zone.
    const TableCloudInfo* getCloudInfo(const std::string& cloudId) const;
    const TableCloudInfo* getCloudInfoByPoint(MergePoint point) const; // Locked zones only.
    const TableCloudInfo* getCurrentCloudInfo() const;

    bool isZoneCleared(const std::string& cloudId) const;
    bool canShowToast(const std::string& cloudId) const;
    // True for the two zones that open next, as long as they aren't ready.
    bool canShowPopUp(const std::string& cloudId) const;

    void changeCloudsInfosVisibility(bool visible); // Shows or hides the signs of the two zones that open next.

    void triggerDropInCloud(std::optional<Vector2> position, const std::optional<GameMoveInfo>& enforcedMove);
    bool triggerDropFogDestruction(const std::vector<RayHit>& hits); // True when a zone's button was hit.

    void tryUnlockCloud(const TableCloudInfo& zone);
    // Opens the zone and grants its experience. Does nothing for a zone that is open already or not ready.
    void unlockCloud(const TableCloudInfo& zone);

private:
    using Ids = std::vector<std::string>;
    using Zones = std::vector<const TableCloudInfo*>;

    Zones zonesOf(const Ids& cloudIds) const;
    template <class... Values>
    auto whileBoardIsOpen(void (MergeCloudsLogic::*method)(const Values&...));

    void hideOpenedClouds(const Ids& openedClouds);
    void refreshClouds(const Ids& activeClouds);
    Task<> watchFogLift(Ref<CloudWidget> fog);
    void refreshReadyToBeUnlockedClouds(const Ids& cloudIds);
    void refreshLockedExtraIslands(const Ids& extraIslandsIds);
    void changeCurrentCloudView();
    void updateCloudView(const std::string& current, const std::string& next);
    Zones neighboursOfOpenGround(const TableCloudInfo& current) const;

    void refuseTap(const TableCloudInfo& zone);
    Task<> offerIsland(const TableCloudInfo& island, const InGameEventInfo& eventInfo);
    void onFogLifted(const TableCloudInfo& zone);
    void unlockBlockedCells(const std::vector<MergePoint>& blockedPoints);
    void showItemsUnderCloud(const std::vector<MergePoint>& blockedPoints);
    void showItemUnderCloud(const Own<MergeCell>& cell, CellContentRenderer& view);

    // Both are none until the game starts. The zones belong to the table's map.
    Own<IExperienceLockController> cloudLocks;
    const std::vector<TableCloudInfo>* cloudInfos = nullptr;

    Ids renderedClouds; // The zones whose fog is drawn and not yet lifting.
    int liftingFogs = 0; // Until it is 0 again, the other zones stay as they look.
    Zones lockedBonusIslands; // Every island that was ever reported as locked, as often as it was.
};

}
