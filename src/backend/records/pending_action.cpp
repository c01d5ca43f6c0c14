/*
 * Writes an action's fields into a fresh JSON object, the parameters of its parcel.
 */
#include "backend/records/pending_action.h"

namespace quarrytide {

JSONObject PendingAction::getActionParams() const
{
    JSONObject json;
    Fields writer = Fields::writing(json);
    const_cast<PendingAction*>(this)->fields(writer); // a writer changes no field
    return json;
}

}
