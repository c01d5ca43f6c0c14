/*
 * Builds the credit handler of a running board behind its interface: the event info is moved into
 * the new object, while the destinations and the runner are passed on as references.
 */
#pragma once

#include "board/view/i_merge_consumables_actions_factory.h"
#include "world/board_view/table_consumables_actions.h"

namespace quarrytide {

class TableConsumablesActionsCreator : public IMergeConsumablesActionsFactory {
public:
    Own<IMergeConsumablesActions> create(Ref<IScenePrizeDestinations> prizeDestinations, Own<InGameEventInfo> eventInfo,
        Ref<MergeGameRunner> gameRunner) override
    {
        return make<TableConsumablesActions>(prizeDestinations, std::move(eventInfo), gameRunner);
    }
};

}
