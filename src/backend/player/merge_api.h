#pragma once

#include "backend/records/merge_player.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject_context.h"

namespace quarrytide {

// Holds the merge part of the player record. It outlives a new log-in, with the old record until the new one arrives.
class MergeApi : public TrueAsyncManager<MergeApi> {
public:
    BehaviorSubjectRepeat<Own<MergePlayer>> playerUpdate;

    // What the managers subscribe through. A new log-in ends it before it drops them.
    static ManualSubjectContext& ManagersContext();

    Task<> init() override { return finishedTask(); }
    const Own<MergePlayer>& currentPlayer() const { return playerUpdate.value(); }
    void setPlayerFromBackend(const Own<MergePlayer>& mergePlayer) { playerUpdate.setValue(mergePlayer); }
    void updatePlayer(const Own<MergePlayer>& mergePlayer);
    static void resetProgress(); // forgets every action that hasn't reached the backend
};

}
