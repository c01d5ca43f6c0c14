#pragma once

#include "backend/records/pending_action.h"
#include "backend/records/player.h"

namespace quarrytide {

// An action on the player's progress on the boards.
struct MergePendingAction : PendingAction {
    void updatePlayer(Player& player) final { updatePlayer(*player.mergeData); }
    virtual void updatePlayer(MergePlayer& player) = 0;
};

template <ActionName name, ActionName version = "1.0">
using MergePendingActionOf = NamedAction<MergePendingAction, name, version>;

}
