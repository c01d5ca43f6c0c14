/*
 * Declares the controller of one table's locked zones. Its state has two layers: the record of
 * opened ids, which unlock() extends, and the published lists and zones, which are worked out from
 * it together with the level, population and heroes. isLocked() and isReadyToBeUnlocked() read the
 * second layer, while the private conditions read the first and the collaborators. init() and a
 * first player update must come before unlock().
 */
#pragma once

#include "board/controllers/i_experience_lock_controller.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

// Works its lists out again whenever the player record, the level, the population or the number of heroes changes.
class ExperienceLockController final : public IExperienceLockController {
public:
    ExperienceLockController(std::string groupId, std::vector<ExperienceLockInfo> lockInfos);

    // The count at the latest player update; unlock() does not raise it itself.
    int savedUnlockedCount() const override { return _savedUnlockedCount; }
    IBehaviorSubjectReadonly<LockIds> lockedLocks() const override { return _lockedLocks; }
    IBehaviorSubjectReadonly<LockIds> readyToBeUnlocked() const override { return _readyToBeUnlocked; }
    IBehaviorSubjectReadonly<LockIds> lockedExtraIslands() const override { return _lockedExtraIslands; }
    IBehaviorSubjectReadonly<std::string> currentCloud() const override { return _currentCloud; }
    IBehaviorSubjectReadonly<std::string> nextCloud() const override { return _nextCloud; }
    ISubject<> refreshCloudView() const override { return _refreshCloudView; }
    ISubject<> onCloudUnlocked() const override { return _onCloudUnlocked; }

    void init(const LockControllerParams& parameters) override;
    void onPlayerUpdated(MergePlayer& player) override;
    void setComponents(Ref<MergeOrdersLogic> mergeOrdersLogic) override;

    bool isLocked(const std::string& lockId) const override;
    bool isReadyToBeUnlocked(const std::string& lockId) const override;
    bool unlock(const std::string& lockId) override;

    Own<PlayerExperienceLock> getLockInfo() const override;
    std::vector<ExperienceLockInfo> getUnlockedLocks() const override;
    OrderedMap<std::string, CloudInfoParameters> getCloudParameters(const TableCloudInfo& currentCloudInfo,
        const TableCloudInfo* nextCloudInfo, const Clouds& extraIslands, const Clouds& neighboursInfo) const override;

private:
    // Null for an unknown id. The pointer goes into lockInfos, which is const, so it stays valid
    // as long as the controller.
    const ExperienceLockInfo* findLock(const std::string& lockId) const;
    bool isOpen(const std::string& lockId) const;
    bool hasLevelFor(const ExperienceLockInfo& lock) const;
    bool hasPopulationFor(const ExperienceLockInfo& lock) const;
    bool hasHeroFor(const ExperienceLockInfo& lock) const;
    bool canBeUnlocked(const ExperienceLockInfo& lock) const;

    LockIds closedLocks(const std::function<bool(const ExperienceLockInfo&)>& isWanted = {}) const;
    void findCurrentAndNextCloud();
    void takeHeroes();
    void rebuildUnlocked();

    // Throws where findLock() answers null, for callers that need the lock to exist.
    const ExperienceLockInfo& lockOf(const TableCloudInfo& cloud) const;
    CloudInfoParameters currentCloudParameters(const TableCloudInfo& cloud) const;
    CloudInfoParameters lockedCloudParameters(const TableCloudInfo& cloud, LockedCloudState colour) const;

    const std::string groupId; // The table's id.
    // Its order decides which closed zone is current and which is next.
    const std::vector<ExperienceLockInfo> lockInfos;
    Own<PlayerExperienceLock> experienceLock; // The record inside the current player record.
    // Replaced by each init(). A null level or population controller leaves its condition met.
    LockControllerParams controllerParams;
    Ref<MergeOrdersLogic> ordersLogic;
    std::vector<std::string> heroesOnBoard; // The keys of their items.
    int _savedUnlockedCount = 0;
    // Set by the first player update; until then rebuildUnlocked() publishes nothing.
    bool initialized = false;

    BehaviorSubjectList<std::string> _lockedLocks;
    BehaviorSubjectList<std::string> _readyToBeUnlocked;
    BehaviorSubjectList<std::string> _lockedExtraIslands;
    BehaviorSubject<std::string> _currentCloud;
    BehaviorSubject<std::string> _nextCloud;
    // Emitted at the end of a rebuild, after the three lists have been published.
    Subject<> _refreshCloudView;
    // Emitted by unlock() after the save is queued, when the published lists may still name the
    // lock.
    Subject<> _onCloudUnlocked;
    ManualSubjectContext subscriptions; // Those of the latest init().
};

}
