#pragma once

#include "board/rules/merge_move_result.h"
#include "runtime/subjects/behavior_subject.h"
#include "shop/records/daily_objectives_storage.h"

namespace quarrytide {

class DailyObjectivesManager;

// ---- A copy of a task's record, with the signal that drives it ----------------------------------------------------

struct CurrencyTask {
    DailyObjectivesTaskInfo taskInfo;
    IBehaviorSubjectReadonly<int> currencyQuantity;
};
struct EnergyTask {
    DailyObjectivesTaskInfo taskInfo;
    ISubject<int> energyUsed;
};
struct MarketTask {
    DailyObjectivesTaskInfo taskInfo;
    ISubject<int> onMarketPurchaseCrystal, onMarketPurchaseCoins;
};
struct MergeMechanicsTask {
    DailyObjectivesTaskInfo taskInfo;
    ISubject<MergeMoveResult> currencyAction;
};

// ---- The handlers -------------------------------------------------------------------------------------------------

// Turns a signal of the game into progress of one task. Its subscriptions keep it alive: completing a task replaces all
// handlers in the middle of a delivery, and the old ones still count what is being delivered.
class DailyObjectivesProgressHandler : public Object {
public:
    explicit DailyObjectivesProgressHandler(DailyObjectivesTaskInfo taskInfo)
        : taskInfo(std::move(taskInfo))
    {
    }

    Ref<DailyObjectivesManager> manager;

    virtual void onRegister(const Ref<ISubjectContext>& context) = 0; // Only what happens from now on counts.

protected:
    void increaseProgress(int amount) const;

    const DailyObjectivesTaskInfo taskInfo;
};

class CurrencyProgressHandler final : public DailyObjectivesProgressHandler {
public:
    using Reaction = void (CurrencyProgressHandler::*)(int newQuantity);

    CurrencyProgressHandler(const CurrencyTask& task, Reaction handleAction);
    void onRegister(const Ref<ISubjectContext>& context) override;

    void handleSpend(int newQuantity); // Counts every fall of the balance.
    void handleReceiveExperience(int newQuantity); // Counts what exceeds the highest value so far.

private:
    const IBehaviorSubjectReadonly<int> currencyQuantity;
    const Reaction handleAction;
    int previousQuantity = 0;
};

class EnergyProgressHandler final : public DailyObjectivesProgressHandler {
public:
    explicit EnergyProgressHandler(const EnergyTask& task);
    void onRegister(const Ref<ISubjectContext>& context) override;

private:
    const ISubject<int> onEnergyUsed;
};

class MarketProgressHandler final : public DailyObjectivesProgressHandler {
public:
    explicit MarketProgressHandler(const MarketTask& task);
    void onRegister(const Ref<ISubjectContext>& context) override;

private:
    const ISubject<int> onMarketPurchaseCrystal, onMarketPurchaseCoins;
};

class MergeMechanicsProgressHandler final : public DailyObjectivesProgressHandler {
public:
    explicit MergeMechanicsProgressHandler(const MergeMechanicsTask& task);
    void onRegister(const Ref<ISubjectContext>& context) override;

    // The kind of task for which this move counts once. Merges are counted apart from that.
    static TaskSpecialization getDailyObjectivesMode(const MergeMoveResult& moveResult);

private:
    void handleReceive(const MergeMoveResult& moveResult) const;

    const ISubject<MergeMoveResult> currencyAction;
};

}
