#pragma once

#include "board/controllers/cloud_info_parameters.h"
#include "board/controllers/experience_lock_info.h"
#include "board/controllers/i_controllers_feature.h"
#include "engine/core/ordered_map.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

class IExperienceController;
class IOrdersController;
class IPopulationController;
class MergeOrdersLogic;
struct MergePlayer;
struct PlayerExperienceLock;

// What the conditions of the locks are read from. Without a level or a population, that condition always holds.
struct LockControllerParams {
    Ref<IExperienceController> experienceController;
    Ref<IPopulationController> populationController;
    Ref<IOrdersController> ordersController;
    Ref<ISubjectContext> context; // The controller follows the player until it ends.
};

// Knows which fog zones and extra islands of one table are open and which could be opened now. A lock that is open
// never closes again. The lists are empty until the backend's time is known.
class IExperienceLockController : public IControllersFeature {
public:
    using LockIds = std::vector<std::string>;
    using Clouds = std::vector<const TableCloudInfo*>;

    virtual int savedUnlockedCount() const = 0;
    virtual IBehaviorSubjectReadonly<LockIds> lockedLocks() const = 0; // Includes the extra islands.
    virtual IBehaviorSubjectReadonly<LockIds> readyToBeUnlocked() const = 0; // Never includes an extra island.
    virtual IBehaviorSubjectReadonly<LockIds> lockedExtraIslands() const = 0;
    // The first two closed locks in the map's order. Each keeps its last value once there is no such lock any more.
    virtual IBehaviorSubjectReadonly<std::string> currentCloud() const = 0;
    virtual IBehaviorSubjectReadonly<std::string> nextCloud() const = 0;
    virtual ISubject<> refreshCloudView() const = 0; // Fires whenever the lists were worked out again.
    virtual ISubject<> onCloudUnlocked() const = 0;

    virtual void init(const LockControllerParams& parameters) = 0;
    virtual void onPlayerUpdated(MergePlayer& player) = 0;
    // Tells the controller where the heroes of the running board are found. Without it no hero condition holds.
    virtual void setComponents(Ref<MergeOrdersLogic> mergeOrdersLogic) = 0;

    virtual bool isLocked(const std::string& lockId) const = 0;
    virtual bool isReadyToBeUnlocked(const std::string& lockId) const = 0;
    // Opens the lock and spends its population. Answers false for a lock that is unknown, open or not ready.
    virtual bool unlock(const std::string& lockId) = 0;

    virtual Own<PlayerExperienceLock> getLockInfo() const = 0; // The table's record in the current player record.
    virtual std::vector<ExperienceLockInfo> getUnlockedLocks() const = 0;
    // How each of these zones is shown, by its id. The next zone may be null. The results point to the zones given.
    virtual OrderedMap<std::string, CloudInfoParameters> getCloudParameters(const TableCloudInfo& currentCloudInfo,
        const TableCloudInfo* nextCloudInfo, const Clouds& extraIslands, const Clouds& neighboursInfo) const = 0;
};

}
