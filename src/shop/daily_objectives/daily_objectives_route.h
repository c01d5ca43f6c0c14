#pragma once

#include "engine/core/task.h"
#include "shop/daily_objectives/daily_objectives_task_piece_mode.h"

namespace quarrytide {

class DailyObjectivesManager;
class DailyObjectivesPopUp;
class DailyObjectivesTaskPiece;
struct TransactionBenefit;

// Opens the pop-up of the daily objectives, and carries out the claims and skips that the player asks for there.
class DailyObjectivesRoute final : public Object {
public:
    static Task<> startRoute(Ref<DailyObjectivesManager> manager); // Ends when the pop-up is gone.

    explicit DailyObjectivesRoute(Ref<DailyObjectivesManager> manager)
        : manager(manager)
    {
    }

    const Ref<DailyObjectivesManager> manager;

    void initButtons(Ref<DailyObjectivesTaskPiece> taskPiece);
    static void applyRewardOnClient(const TransactionBenefit& benefit);

private:
    Task<> openPopUp();
    void onClaimClick(Ref<DailyObjectivesTaskPiece> taskPiece, bool isSkip);
    Task<> onSkipClick(Ref<DailyObjectivesTaskPiece> taskPiece);
    void updateTaskPieceStatus(Ref<DailyObjectivesTaskPiece> taskPiece, DailyObjectivesTaskPieceMode state) const;

    Ref<DailyObjectivesPopUp> currentPopUp;
};

}
