#pragma once

#include "engine/core/task.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

class MergeGameRunner;
class TravelPopUp;

// Offers the worlds to travel to. It ends once: with true when the player has chosen a portal, and with false when the
// pop-up has gone in any other way.
class TravelRoute : public Object {
public:
    static Own<TravelRoute> startRoute(Ref<MergeGameRunner> gameRunner, CallbackSuccess onRouteEnd, bool canBeClosed);
    static Task<> startRouteAsync(Ref<MergeGameRunner> gameRunner, CallbackSuccess onRouteEnd); // It can be closed.

    TravelRoute(Ref<MergeGameRunner> gameRunner, CallbackSuccess onRouteEnd);

    const Ref<MergeGameRunner> gameRunner;
    Ref<TravelPopUp> connectedPopUp;
    Completion<> onInitialized; // Set when the pop-up exists, or when it is certain that it never will.

    void onEnd(bool success);

private:
    Task<> showPopUp(bool canBeClosed);

    CallbackSuccess onRouteEnd;
};

}
