#pragma once

#include "board/game/base_logic_extension.h"

namespace quarrytide {

class DailyObjectivesManager;
class DailyObjectivesProgressHandler;
struct DailyObjectivesTaskInfo;

// Keeps a progress handler listening for each open task, and starts the next day at the first move that finds it due.
class DailyObjectivesExtension final : public BaseLogicExtension {
public:
    explicit DailyObjectivesExtension(Ref<DailyObjectivesManager> manager)
        : manager(manager)
    {
    }

    void initExtension(Ref<MergeGameRunner> newGameRunner) override;
    bool isCorrectFeature(const Own<MergeCellContent>&) const override { return false; }
    bool triggerInGameRoutes(InGameRoutesMoveType moveType, Ref<ISubjectContext> context) override;

private:
    void refreshManager();
    Own<DailyObjectivesProgressHandler> subscribeTask(const DailyObjectivesTaskInfo& taskInfo) const;
    bool isPopUpDue(InGameRoutesMoveType moveType) const; // It also starts a new day, if one is due.

    const Ref<DailyObjectivesManager> manager;
    Own<ISubjectContext> activeTaskContext; // The lifetime of the handlers.
};

}
