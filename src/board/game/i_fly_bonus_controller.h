#pragma once

#include "board/game/board_fwd.h"
#include "board/game/fly_bonus_type.h"
#include "board/model/merge_point.h"
#include "data/time/backend_time.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class FlyBonusRenderer;
struct ExtraObjectInfo;
struct IFlyBonusItems;

// Launches one kind of flying bonus over one world's board and answers the taps on it. It lives as long as the world,
// through all visits of the board.
class IFlyBonusController : public virtual Object {
public:
    using Items = std::vector<const IFlyBonusItems*>; // Entries of the catalogue.

    virtual FlyBonusType flyBonusControllerType() const = 0;
    virtual Ref<MergeGameRunner> gameRunner() const = 0;
    virtual BackendTime nextLaunchTime() const = 0;
    virtual IBehaviorSubjectReadonly<bool> isFlyBonusLaunched() const = 0;
    virtual std::vector<Ref<FlyBonusRenderer>> activeRenderers() const = 0; // In the order of their launch.
    virtual const Items& flyBonusItemsList() const = 0;
    virtual bool hasAvailableBonuses() const = 0;
    virtual bool isCorrectFlyBonus(FlyBonusType type) const = 0; // Whether taps on that kind belong here.

    virtual void onInit(Items items) = 0;
    virtual void onGameStart(Ref<MergeGameRunner> gameRunner) = 0;
    // True when the merge has launched something; the later controllers are not asked then.
    virtual bool onMergeMove(const std::vector<Own<MergeCellContent>>& newContent, const Own<MergeCell>& toCell) = 0;
    virtual bool recalculateExtraObject(const Own<MergeCellContent>& newCellContent, MergePoint cellCoordinates) = 0;
    virtual void clickedOnBonus(Ref<FlyBonusRenderer> renderer) = 0;

    virtual void setNextLaunchTime(int64_t milliseconds) = 0; // Counted from now.
    virtual void launchFlyBonus() = 0;
    virtual void launchFlyBonus(Vector3 position, const ExtraObjectInfo& info) = 0;
    virtual void launchFlyBonus(FlySaleType type, std::function<void()> onClick) = 0;
    virtual void saleBought(FlySaleType type) = 0;
    virtual void createHintArrow() = 0; // Puts a tutorial's arrow on the objects in flight.
};

}
