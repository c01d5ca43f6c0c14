/*
 * Translates game facts, such as an object's id, a cloud's id, a level or an amount of experience,
 * into first-session milestones. Ids and levels are matched exactly against small tables by
 * reportMilestoneOf(), while experience is compared with thresholds. Facts without an entry are
 * ignored, and repeated ones do no harm, because FirstSession drops a milestone that is already
 * done.
 */
#include "services/analytics/first_session_event.h"

#include "board/model/merge_item.h"

namespace quarrytide {

namespace {
template <class Fact>
using Milestones = std::initializer_list<std::pair<Fact, FirstSessionMilestone>>;

template <class Fact>
void reportMilestoneOf(const Fact& fact, Milestones<Fact> milestones)
{
    for (const auto& [wanted, milestone] : milestones)
        if (wanted == fact) FirstSession::logFirstSessionStep(milestone);
}
}

void FirstSessionEvent::shouldReportTask(const MergeItem& createdObject)
{
    reportMilestoneOf<std::string>(createdObject.serializeId(),
        {{"population-buildings:0", complete_task_PB_tier_1}, {"chicken-animal-factory:2", complete_task_af_tier_2}});
}

void FirstSessionEvent::shouldReportItem(const MergeItem& item)
{
    // The ids must match the text that serializeId() gives. Not each stage counts: "doctor-hero:2"
    // has no entry and reports nothing.
    reportMilestoneOf<std::string>(item.serializeId(),
        {{"doctor-hero:0", get_doctor_object_tier_1}, {"doctor-hero:1", get_doctor_object_tier_2},
            {"doctor-hero:3", get_doctor_object_tier_3}, {"doctor-hero:4", get_doctor},
            {"community-buildings:0", unblock_CB_1}, {"strawberry-crops:4", click_crops_strawberry_tier_4}});
}

void FirstSessionEvent::shouldReportCloud(const std::string& cloudId)
{
    reportMilestoneOf<std::string>(cloudId,
        {{"Fog-Zone-3", open_zone_3}, {"Fog-Zone-4", open_zone_4}, {"Fog-Zone-5", open_zone_5},
            {"Fog-Zone-6", open_zone_6}, {"Fog-Zone-7", open_zone_7}});
}

void FirstSessionEvent::shouldReportLevel(int level)
{
    reportMilestoneOf(
        level, {{2, level_up_2}, {3, level_up_3}, {4, level_up_4}, {5, level_up_5}, {6, level_up_6}, {7, level_up_7}});
}

void FirstSessionEvent::shouldReportExperience(int experience)
{
    if (experience > 2000) return;
    // Thresholds run from high to low and the first one reached ends the search. An experience of
    // 900 misses 989 but reaches 876, so level_6_5 is reported, and level_6_25 counts as skipped
    // if it was not done.
    for (const auto& [from, milestone] : Milestones<int>{{1570, level_7_75}, {1413, level_7_5}, {1257, level_7_25},
             {989, level_6_75}, {876, level_6_5}, {763, level_6_25}})
        if (experience >= from) return FirstSession::logFirstSessionStep(milestone);
}

}
