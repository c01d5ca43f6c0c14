#pragma once

#include "backend/records/pending_action.h"

namespace quarrytide {

// An action as it waits, is sent and is stored.
struct PendingActionParcel : JSONSupport {
    std::string actionType;
    BackendTime actionTime;
    std::string apiVersion;
    Guid id;
    JSONObject data;
    Own<PendingAction> action; // The action itself. A parcel that was read from the disk has none.

    static Own<PendingActionParcel> create(const Own<PendingAction>& action);
    bool shouldReplace(const PendingActionParcel& oldParcel) const;
    void fields(Fields& f) override;
};

using ParcelList = std::vector<Own<PendingActionParcel>>;

}
