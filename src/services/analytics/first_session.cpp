/*
 * Keeps a player's progress through the numbered milestones and reports each new one to the
 * analytics. init() loads a mask from the key-value storage, and until then logFirstSessionStep()
 * does nothing. A report first marks and reports the earlier gaps, then saves the mask, and then
 * reports the milestone itself with the time since the one before.
 */
#include "services/analytics/first_session.h"

#include "data/storage/key_value.h"
#include "engine/core/per_run.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/first_session_event.h"

#include <array>

namespace quarrytide {

namespace {
constexpr int MAX_EVENT_ID = FirstSessionEvent::LastId;
constexpr auto STORAGE_ID = "firstSession";
constexpr const FirstSessionMilestone& lastMilestone = FirstSessionEvent::destroy_source_lvl_3;

struct Funnel {
    std::vector<int32_t> doneMask; // 1 for each milestone that was reported or skipped; empty before init()
    std::array<BackendTime, MAX_EVENT_ID> eventTime; // of those reported in this run
};
PerRun<Funnel> funnel;

std::vector<int32_t> readDoneMask()
{
    auto doneMask = JSONArray::readInt(JSONArray(KeyValue::readString(STORAGE_ID)));
    // A mask that is missing or was saved with fewer milestones is filled up with zeros, so that
    // each milestone id is a valid index.
    if (doneMask.size() < MAX_EVENT_ID) doneMask.resize(MAX_EVENT_ID);
    return doneMask;
}

void saveDoneMask()
{
    KeyValue::writeString(STORAGE_ID, JSONArray::toArray(funnel->doneMask).ToString());
}

int64_t roundMiliseconds(int64_t duration)
{
    // Cuts down to whole tenths of a second: 1234 gives 1200 and 99 gives 0. The -1 for an unknown
    // duration passes through unchanged.
    return duration < 1 ? duration : duration / 100 * 100;
}
}

void FirstSession::init()
{
    funnel->doneMask = readDoneMask();
}

bool FirstSession::isFirstSessionFinished()
{
    const auto& doneMask = funnel->doneMask;
    // An empty mask means that init() has not run, and it must not be indexed.
    return !doneMask.empty() && doneMask[lastMilestone.id] != 0;
}

void FirstSession::logFirstSessionStep(const FirstSessionMilestone& milestone)
{
    const int id = milestone.id;
    auto& [doneMask, eventTime] = *funnel;
    if (doneMask.empty() || isFirstSessionFinished() || doneMask[id] != 0) return;

    // With 3 done and 5 arriving, 4 is reported as "SkippedTo_5" with duration -1. Being marked,
    // it is not reported later even if it does happen.
    for (int skipped = 1; skipped < id; ++skipped)
        if (std::exchange(doneMask[skipped], 1) == 0)
            Statistics2::logFirstSessionStep(skipped, "SkippedTo_" + std::to_string(id), -1);
    doneMask[id] = 1;
    // Saved before the milestone itself is reported, so a run that ends in between does not report
    // it twice.
    saveDoneMask();

    eventTime[id] = BackendTime::Now();
    // Slot 0 belongs to no milestone and stays unset, so milestone 1 has no duration. The same
    // holds when the previous milestone was skipped or was reached in an earlier run.
    const BackendTime before = eventTime[id - 1];
    const int64_t duration = before.isTimeSet() ? eventTime[id].timeSince(before) : -1;
    AnalyticsManager::Instance().logTutorialStep(milestone.title, id);
    Statistics2::logFirstSessionStep(id, milestone.title, roundMiliseconds(duration));
    if (id == lastMilestone.id)
        Statistics2::logFirstSessionFinish(FirstSessionFinishReason::Completed, id, milestone.title);
}

}
