#pragma once

#include "board/model/idle_behaviour_info.h"
#include "board/model/item_ref.h"
#include "board/model/merge_item_quantity.h"
#include "data/time/backend_time.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

// What blocks a content: one of these, never several.
enum class BlockingLayerType {
    None = 0,
    BlockedVisible = 1,
    BlockedNonVisible = 2,
    Bubble = 3,
    VideoOnlyBubble = 4,
    ExtraObject = 5,
    LockedExtraIsland = 6,
};

enum class MergeCellContentTag {
    NeedReload = -1, // never stored
    None = 0,
    LockedChest = 1,
    UnlockedChest = 2,
    BubbleIgnoreTime = 3,
    NeedsMinBatchRespawned = 4,
    WorkerAssigned = 5,
    ConstructionInProgress = 6,
    ConstructionDone = 7,
    CropsReloaded = 8,
};

// What remainingProductionLimit says of a hero.
enum class MergeCellContentProductionMarkers { None = 0, OrderRecharging = 1, OrderInProgress = 2, OrderCompleted = 3 };

// One item on a board. Its id seeds whatever it draws, so the same content always draws the same.
struct MergeCellContent : JSONSupport {
    Guid id;
    ItemRef item;
    std::string originalItemId; // The item key as it was saved. For a replaced item type it is the old key.
    std::vector<MergeItemRequirement> requiredItems;
    // The stock, removal phases or chest sets that are left. For a hero it is the state of its order.
    int remainingProductionLimit = 0;
    int remainingItems = 0; // The items that are left in the current batch.
    MergeCellContentTag tag = MergeCellContentTag::None;
    BackendTime lastItemRespawn; // The moment at which the running refill, construction or removal ends.
    BlockingLayerType blockingLayers = BlockingLayerType::None;
    BehaviorSubject<bool> isOnAnimation; // True while a view plays an animation that must end first.
    IdleBehaviourInfo idleBehaviourInfo;

    MergeCellContent(); // Has a new random id and no item.
    explicit MergeCellContent(const MergeItem* item); // Has a new random id.
    explicit MergeCellContent(const Guid& id); // For copying and reading, which must not generate an id.
    void updateId();
    Own<MergeCellContent> clone() const; // The copy has the same id and state, but no animation state.
    void propagateTime(int64_t timeDifference); // Shifts the timer, if it is set, by this many milliseconds.

    void fields(Fields& f) override;
    // None, or left out of the list, when the catalogue doesn't know the item.
    static Own<MergeCellContent> readFromJson(const JSONObject& json);
    static std::vector<Own<MergeCellContent>> readFromJson(const JSONArray& array);
};

}
