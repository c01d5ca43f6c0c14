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
    std::string originalItemId; // the key in the save; of an item type that was replaced, the old one
    std::vector<MergeItemRequirement> requiredItems;
    int remainingProductionLimit = 0; // stock, removal phases or sets that are left; for a hero the state of its order
    int remainingItems = 0; // of the current batch
    MergeCellContentTag tag = MergeCellContentTag::None;
    BackendTime lastItemRespawn; // when the running refill, construction or removal is due
    BlockingLayerType blockingLayers = BlockingLayerType::None;
    BehaviorSubject<bool> isOnAnimation; // a view plays something that must end first
    IdleBehaviourInfo idleBehaviourInfo;

    MergeCellContent(); // with a new random id and no item
    explicit MergeCellContent(const MergeItem* item); // with a new random id
    explicit MergeCellContent(const Guid& id); // draws no id, as a copy or a content that is being read must not
    void updateId();
    Own<MergeCellContent> clone() const; // the same id and state, without what only views need
    void propagateTime(int64_t timeDifference); // moves a time that is set

    void fields(Fields& f) override;
    // None, or left out of the list, when the catalogue doesn't know the item.
    static Own<MergeCellContent> readFromJson(const JSONObject& json);
    static std::vector<Own<MergeCellContent>> readFromJson(const JSONArray& array);
};

}
