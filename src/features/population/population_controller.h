/*
 * Ties a table to its population balance and offers the count to observers as read-only. Both ids
 * are fixed at construction, but the count stays 0 until onInit has subscribed to the balance.
 */
#pragma once

#include "board/controllers/i_population_controller.h"

namespace quarrytide {

// Follows the table's named balance, and changes the population through it.
class PopulationController final : public IPopulationController {
public:
    explicit PopulationController(std::string tableId);

    const std::string& tableId() const override { return _tableId; }
    const std::string& balanceId() const override { return _balanceId; }
    IBehaviorSubjectReadonly<int> currentPopulation() const override { return _currentPopulation; }

    void onInit(Ref<IMergeTableController> tableController) override;
    void increasePopulation(int amount) override;
    void decreasePopulation(int amount) override;

private:
    const std::string _tableId;
    // Built from _tableId, so it must stay declared after it: members are initialised in the order
    // of declaration.
    const std::string _balanceId;
    BehaviorSubject<int> _currentPopulation{0};
    bool followsBalance = false;
};

}
