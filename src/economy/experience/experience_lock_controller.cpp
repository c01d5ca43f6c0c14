/*
 * Decides which zones of a table's map are closed, which of them may be opened, and how they are
 * shown. The opened ids live in the player's record; rebuildUnlocked() compares them with the
 * fixed list of locks and publishes the results whenever something that init() subscribes to
 * changes. isLocked() and isReadyToBeUnlocked() answer from those published lists, while unlock()
 * checks the record and the conditions afresh. After init(), a player update has to supply the
 * record before unlock() or a rebuild can work.
 */
#include "economy/experience/experience_lock_controller.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/controllers/i_experience_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/map_info.h"
#include "board/model/merge_item.h"
#include "economy/records/progress_actions.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

namespace {
bool isAmong(const std::string& id, const std::vector<std::string>& ids)
{
    return std::ranges::find(ids, id) != ids.end();
}

LockStatus statusOf(bool isMet)
{
    return isMet ? LockStatus::Unlocked : LockStatus::Locked;
}
}

ExperienceLockController::ExperienceLockController(std::string groupId, std::vector<ExperienceLockInfo> lockInfos)
    : groupId(std::move(groupId))
    , lockInfos(std::move(lockInfos))
{
}

// ---- Following the player -----------------------------------------------------------------------------------------

void ExperienceLockController::init(const LockControllerParams& parameters)
{
    controllerParams = parameters;
    // The manager calls init() again for a known table, so the former subscriptions go first;
    // otherwise one change would cause several rebuilds.
    subscriptions.unsubscribeAll();
    // Ends the subscriptions with the given context, too, since their callbacks hold a bare this.
    lifetime(parameters.context).registerSubscription([self = Ref(this)] {
        if (self) self->subscriptions.unsubscribeAll();
    });

    MergeApi::Instance().playerUpdate.subscribe(&subscriptions, [this](const Own<MergePlayer>& player) {
        if (player) onPlayerUpdated(*player);
    });
    const auto rebuild = [this] { rebuildUnlocked(); };
    // A missing collaborator is not followed, and hasLevelFor() and hasPopulationFor() then count
    // their condition as met.
    if (parameters.experienceController)
        parameters.experienceController->currentLevel().subscribe(&subscriptions, rebuild);
    if (parameters.populationController)
        parameters.populationController->currentPopulation().subscribe(&subscriptions, rebuild);
    if (parameters.ordersController) parameters.ordersController->heroesQuantity().subscribe(&subscriptions, rebuild);
}

void ExperienceLockController::onPlayerUpdated(MergePlayer& player)
{
    // Taken again at each update, because the announced player may be a new object with its own
    // record.
    experienceLock = MergeEntitiesExtensions::getOrCreateExperienceLock(player, groupId);
    const int unlockedCount = static_cast<int>(experienceLock->unlockedLocks.size());
    // The flag is needed for a player with no open lock: the count 0 equals the initial
    // _savedUnlockedCount, so the zones would not be looked for.
    if (!initialized || unlockedCount != _savedUnlockedCount) {
        initialized = true;
        _savedUnlockedCount = unlockedCount;
        findCurrentAndNextCloud();
    }
    rebuildUnlocked();
}

void ExperienceLockController::setComponents(Ref<MergeOrdersLogic> mergeOrdersLogic)
{
    ordersLogic = mergeOrdersLogic;
    takeHeroes();
}

// Copies the heroes' keys, so hasHeroFor() sees the board as it was at the latest call. Without an
// orders logic the list is empty.
void ExperienceLockController::takeHeroes()
{
    std::vector<std::string> heroes;
    if (ordersLogic)
        for (const auto& hero : ordersLogic->getHeroes()) heroes.push_back(hero->item->serializeId());
    heroesOnBoard = std::move(heroes);
}

// Takes the first two closed locks in the order of lockInfos, extra islands included. Of A, B and
// C with A open, B is current and C is next. A place that no closed lock can fill keeps its former
// value.
void ExperienceLockController::findCurrentAndNextCloud()
{
    const LockIds closed = closedLocks();
    if (closed.size() >= 1) _currentCloud.setValue(closed[0]);
    if (closed.size() >= 2) _nextCloud.setValue(closed[1]);
}

// Each list is worked out right before it is published, because a listener of the one before may have changed things.
void ExperienceLockController::rebuildUnlocked()
{
    // Before the first player update experienceLock is not set, and closedLocks() would read
    // through it.
    if (!initialized || !BackendTime::isTimeValid()) return;
    takeHeroes();
    _lockedLocks.setValue(closedLocks());
    _readyToBeUnlocked.setValue(
        closedLocks([this](const ExperienceLockInfo& lock) { return !lock.isExtraIsland && canBeUnlocked(lock); }));
    // std::function accepts a pointer to a data member and returns that field, so the flag itself
    // is the filter.
    _lockedExtraIslands.setValue(closedLocks(&ExperienceLockInfo::isExtraIsland));
    _refreshCloudView.emit();
}

IExperienceLockController::LockIds ExperienceLockController::closedLocks(
    const std::function<bool(const ExperienceLockInfo&)>& isWanted) const
{
    LockIds ids;
    for (const ExperienceLockInfo& lock : lockInfos)
        if (!isOpen(lock.lockId) && (!isWanted || isWanted(lock))) ids.push_back(lock.lockId);
    return ids;
}

// ---- Conditions ---------------------------------------------------------------------------------------------------

const ExperienceLockInfo* ExperienceLockController::findLock(const std::string& lockId) const
{
    const auto found = std::ranges::find(lockInfos, lockId, &ExperienceLockInfo::lockId);
    return found == lockInfos.end() ? nullptr : &*found;
}

// Asks the record, which unlock() changes at once, and not the published lists that isLocked()
// uses. Needs experienceLock to be set.
bool ExperienceLockController::isOpen(const std::string& lockId) const
{
    return isAmong(lockId, experienceLock->unlockedLocks);
}

bool ExperienceLockController::hasLevelFor(const ExperienceLockInfo& lock) const
{
    const auto& experience = controllerParams.experienceController;
    return !experience || experience->currentLevel().value() >= lock.minExperienceLevel;
}

bool ExperienceLockController::hasPopulationFor(const ExperienceLockInfo& lock) const
{
    const auto& population = controllerParams.populationController;
    return !population || population->currentPopulation().value() >= lock.minPopulationCount;
}

bool ExperienceLockController::hasHeroFor(const ExperienceLockInfo& lock) const
{
    return !lock.connectedHero || isAmong(lock.connectedHero->serializeId(), heroesOnBoard);
}

// An empty connectedClouds passes, as all_of() is true for no elements. A zone bound to A and B
// stays closed while just A is open.
bool ExperienceLockController::canBeUnlocked(const ExperienceLockInfo& lock) const
{
    return hasLevelFor(lock) && hasPopulationFor(lock) && hasHeroFor(lock)
        && std::ranges::all_of(lock.connectedClouds, [this](const std::string& id) { return isOpen(id); });
}

// ---- Asking and opening -------------------------------------------------------------------------------------------

bool ExperienceLockController::isLocked(const std::string& lockId) const
{
    return isAmong(lockId, _lockedLocks.value());
}

bool ExperienceLockController::isReadyToBeUnlocked(const std::string& lockId) const
{
    return isAmong(lockId, _readyToBeUnlocked.value());
}

Own<PlayerExperienceLock> ExperienceLockController::getLockInfo() const
{
    return MergeEntitiesExtensions::getOrCreateExperienceLock(*MergeApi::Instance().currentPlayer(), groupId);
}

std::vector<ExperienceLockInfo> ExperienceLockController::getUnlockedLocks() const
{
    std::vector<ExperienceLockInfo> unlocked;
    for (const ExperienceLockInfo& lock : lockInfos)
        if (!isLocked(lock.lockId)) unlocked.push_back(lock);
    return unlocked;
}

// Answers false and opens nothing for an unknown lock, one already open, or one whose conditions
// fail. An extra island is exempt from the conditions.
bool ExperienceLockController::unlock(const std::string& lockId)
{
    const ExperienceLockInfo* lock = findLock(lockId);
    if (!lock) return false;
    takeHeroes();
    if (isOpen(lockId) || (!lock->isExtraIsland && !canBeUnlocked(*lock))) return false;

    // The caller's text may be an element of one of our lists, which change from here on. The lock's own id stays.
    experienceLock->unlockedLocks.push_back(lock->lockId);
    // The lock is recorded first, because a change of the population runs rebuildUnlocked(), which
    // must find it open already.
    if (const auto population = controllerParams.populationController)
        population->decreasePopulation(lock->minPopulationCount);
    ApiPendingActions::addAction(make<ExperienceLockSaveAction>(experienceLock));
    _onCloudUnlocked.emit();
    AnalyticsManager::Instance().logCloudUnlock(lock->lockId, lock->isExtraIsland);
    return true;
}

// ---- How the zones are shown --------------------------------------------------------------------------------------

OrderedMap<std::string, CloudInfoParameters> ExperienceLockController::getCloudParameters(
    const TableCloudInfo& currentCloudInfo, const TableCloudInfo* nextCloudInfo, const Clouds& extraIslands,
    const Clouds& neighboursInfo) const
{
    // The results point to the given cloud infos, which must outlive them. The next zone and the
    // neighbours may be null, but an extra island may not.
    OrderedMap<std::string, CloudInfoParameters> parameters;
    const auto showGreyIfLocked = [&](const TableCloudInfo* cloud) {
        if (cloud && isLocked(cloud->cloudId))
            parameters.set(cloud->cloudId, lockedCloudParameters(*cloud, LockedCloudState::Grey));
    };
    parameters.set(currentCloudInfo.cloudId, currentCloudParameters(currentCloudInfo));
    showGreyIfLocked(nextCloudInfo);
    std::ranges::for_each(neighboursInfo, showGreyIfLocked);
    for (const TableCloudInfo* island : extraIslands)
        parameters.set(island->cloudId,
            CloudInfoParameters{.cloudInfoState = CloudInfoState::UnlockExtraIsland,
                .cloudState = CloudState::Light,
                .cloudInfo = island});
    return parameters;
}

const ExperienceLockInfo& ExperienceLockController::lockOf(const TableCloudInfo& cloud) const
{
    const ExperienceLockInfo* lock = findLock(cloud.cloudId);
    if (!lock) throw std::out_of_range("The table " + groupId + " has no fog zone " + cloud.cloudId);
    return *lock;
}

// Level and hero are checked before population. For a lock that needs level 5 and population 20
// but no hero, level 4 gives golden locks, level 5 with population 12 shows the population, and
// with 20 the open button.
CloudInfoParameters ExperienceLockController::currentCloudParameters(const TableCloudInfo& cloud) const
{
    const ExperienceLockInfo& lock = lockOf(cloud);
    if (!hasLevelFor(lock) || !hasHeroFor(lock)) return lockedCloudParameters(cloud, LockedCloudState::Golden);
    return {
        .cloudInfoState = hasPopulationFor(lock) ? CloudInfoState::OpenButton : CloudInfoState::Population,
        .cloudState = CloudState::Light,
        .cloudInfo = &cloud,
    };
}

// The hero's status is hidden if the lock asks for none, since hasHeroFor() alone would report it
// as met.
CloudInfoParameters ExperienceLockController::lockedCloudParameters(
    const TableCloudInfo& cloud, LockedCloudState colour) const
{
    const ExperienceLockInfo& lock = lockOf(cloud);
    return {
        .cloudInfoState = CloudInfoState::Locks,
        .lockedCloudState = colour,
        .levelLockStatus = statusOf(hasLevelFor(lock)),
        .heroLockStatus = lock.connectedHero ? statusOf(hasHeroFor(lock)) : LockStatus::Hide,
        .cloudState = CloudState::Heavy,
        .cloudInfo = &cloud,
    };
}

}
