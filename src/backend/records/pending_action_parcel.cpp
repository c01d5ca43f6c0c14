/*
 * Wraps an action for the queue and decides whether a newer parcel makes a waiting one needless. A
 * parcel from create() keeps the JSON of its first toJSON() call, so a later change to its members
 * would not be written.
 */
#include "backend/records/pending_action_parcel.h"

#include "engine/core/random.h"

namespace quarrytide {

namespace {
// Each save writes the whole queue, and a parcel doesn't change while it waits. So it keeps its JSON, which nobody
// changes either.
struct QueuedParcel : PendingActionParcel {
    JSONObject toJSON() const override
    {
        if (!written) written = PendingActionParcel::toJSON();
        return written;
    }

    mutable JSONObject written = nullptr;
};
}

Own<PendingActionParcel> PendingActionParcel::create(const Own<PendingAction>& action)
{
    const auto parcel = make<QueuedParcel>();
    parcel->actionType = action->actionId();
    parcel->actionTime = action->actionTime;
    parcel->apiVersion = action->apiVersion();
    parcel->id = action->id = newGuid();
    parcel->data = action->getActionParams();
    parcel->action = action;
    return parcel;
}

bool PendingActionParcel::shouldReplace(const PendingActionParcel& oldParcel) const
{
    // The old parcel may lack an action and then is not replaced, but this one must have its own,
    // as those from create() do.
    return actionType == oldParcel.actionType && apiVersion == oldParcel.apiVersion && oldParcel.action
        && action->shouldReplace(*oldParcel.action);
}

void PendingActionParcel::fields(Fields& f)
{
    f("actionType", actionType);
    f("time", actionTime);
    f("apiVersion", apiVersion);
    f("id", id);
    f("data", data);
    // Keeps data from staying null when there are no parameters.
    if (!data) data = JSONObject();
}

}
