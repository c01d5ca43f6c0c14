#pragma once

#include "data/time/backend_time.h"
#include "economy/records/transaction_benefit.h"

namespace quarrytide {

// What a past day still owes the player. The device keeps it until the pop-up has paid it.
struct DailyObjectivesSettlement : JSONSupport {
    std::optional<TransactionBenefit> previousTasksBenefit; // The rewards that were earned but not claimed.
    std::optional<TransactionBenefit> previousLevelRewardBenefit;
    int previousLevelSaved = 0; // The level whose prize that is.
    BackendTime settledDay; // The end of the newest day in it.

    static DailyObjectivesSettlement load();
    void save() const;

    void fields(Fields& f) override;
};

}
