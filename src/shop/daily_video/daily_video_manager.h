#pragma once

#include "engine/core/task.h"
#include "runtime/app/manager.h"
#include "services/analytics/in_game_event_info.h"

namespace quarrytide {

struct DailyVideoStatus;
struct TransactionBenefit;

// The five rewarded videos of a day, which the market's Special tab offers. The count starts again when a new day of
// the device is noticed: at a log-in, or when the market builds its rows.
class DailyVideoManager final : public Manager<DailyVideoManager> {
public:
    static constexpr int DAILY_VIDEO_MAX_COUNT = 5;
    static constexpr int MIN_SESSIONS_COUNT_REQUIRED = 3;
    static constexpr int MIN_LEVEL_REQUIRED = 3;

    const Own<InGameEventInfo> eventInfo = make<InGameEventInfo>(InGameEventInfo{"DailyVideo", "DailyVideo"});

    void init() override;
    void onPopUpChange() { tryToChangeDayForVideos(); }

    static bool isFeatureEnabled();
    bool isDailyVideoActive() const;
    Own<DailyVideoStatus> dailyVideoStatus() const;
    int getCurrentVideoIndex() const; // The number of videos watched today.
    bool isDailyVideoFinishedForToday() const { return getCurrentVideoIndex() >= DAILY_VIDEO_MAX_COUNT; }
    bool isLastVideoResetToday() const;

    bool canShowVideo() const;
    void show(const std::string& tableId); // Plays the next video, and pays its prize to that table.
    Task<> executeFinishAction(std::string tableId);

private:
    void tryToChangeDayForVideos();
    void applyBenefitOnClient(const TransactionBenefit& prize) const;
    static void saveOnBackend(const Own<DailyVideoStatus>& status);
};

}
