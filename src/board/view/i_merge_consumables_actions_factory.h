#pragma once

#include "board/game/board_fwd.h"

namespace quarrytide {

class IMergeConsumablesActions;
class IScenePrizeDestinations;
struct InGameEventInfo;

// Each table controller holds one. The game runner asks it once, when the game starts.
class IMergeConsumablesActionsFactory : public virtual Object {
public:
    virtual Own<IMergeConsumablesActions> create(Ref<IScenePrizeDestinations> prizeDestinations,
        Own<InGameEventInfo> eventInfo, Ref<MergeGameRunner> gameRunner) = 0;
};

}
