#pragma once

namespace quarrytide {

// While one lives, ApiPendingActions::addAction() changes the player record, but neither saves nor announces it at
// once, and sendFromBuffer() waits, too. The next action after it does that for all, or the next frame. So a merge's
// rewards are stored and shown together with its board.
class GatheredActions {
public:
    GatheredActions();
    ~GatheredActions();
    GatheredActions(const GatheredActions&) = delete;
    GatheredActions& operator=(const GatheredActions&) = delete;

    static bool areGathered();
};

}
