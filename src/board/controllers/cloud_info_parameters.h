#pragma once

namespace quarrytide {

struct TableCloudInfo;

// How thick the fog over a zone is. It is light over extra islands, and over the current zone once only population is
// missing.
enum class CloudState { Heavy = 0, Light = 1 };

// What stands in the middle of a fog zone.
enum class CloudInfoState {
    None = 0,
    Locks = 1, // The level and the hero that the zone needs.
    Population = 2, // The population bar, while the population is too small.
    OpenButton = 3, // The full bar with the button that opens the zone.
    UnlockExtraIsland = 4, // The offer of an extra island.
};

// The colour of a zone's locks: golden for the zone that opens next, grey for those beyond it.
enum class LockedCloudState { None = 0, Grey = 1, Golden = 2 };

// One lock of a zone. It is hidden when the zone has no such condition.
enum class LockStatus { Hide = 0, Locked = 1, Unlocked = 2 };

// How one fog zone is shown.
struct CloudInfoParameters {
    CloudInfoState cloudInfoState = CloudInfoState::None;
    LockedCloudState lockedCloudState = LockedCloudState::None;
    LockStatus levelLockStatus = LockStatus::Hide;
    LockStatus heroLockStatus = LockStatus::Hide;
    CloudState cloudState = CloudState::Heavy;
    const TableCloudInfo* cloudInfo = nullptr; // The zone, which belongs to the table's map.

    friend bool operator==(const CloudInfoParameters&, const CloudInfoParameters&) = default;
};

}
