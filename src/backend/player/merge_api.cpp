/*
 * Publishes the merge part of the player record and turns a progress reset into an emptied action
 * queue.
 */
#include "backend/player/merge_api.h"

#include "backend/player/api_pending_actions.h"

namespace quarrytide {

ManualSubjectContext& MergeApi::ManagersContext()
{
    static PerRun<Own<ManualSubjectContext>> context{[] { return make<ManualSubjectContext>(); }};
    return **context;
}

void MergeApi::updatePlayer(const Own<MergePlayer>& mergePlayer)
{
    // A player record without a merge part leaves the previous one in place.
    if (mergePlayer) playerUpdate.setValue(mergePlayer);
}

void MergeApi::resetProgress()
{
    ApiPendingActions::removeAllPendingActions();
}

}
