/*
 * Defines the ordered list of first-session milestones and declares the functions that derive some
 * of them from game facts. An id is at once the place in the funnel and the index into the saved
 * mask, so ids must run from 1 without gaps or repeats. Renumbering would make masks already saved
 * on devices point at other milestones. The title is what analytics receive, so changing one
 * starts a new name there.
 */
#pragma once

#include "services/analytics/first_session.h"

#include <string>

namespace quarrytide {

// Declared only, since the functions below take it by reference; users of this header do not need
// the board's model.
struct MergeItem;

// The milestones of the first session, in their order, and the rules by which some of them follow from what happens in
// the game. Tutorials and features report the others themselves:
//
//     FirstSession::logFirstSessionStep(FirstSessionEvent::make_order);
struct FirstSessionEvent {
    using Info = FirstSessionMilestone;

    // The first place. Nothing comes before it, so its duration is reported as -1.
    static constexpr Info OpenGame{1, "OpenGame"};
    // Here the constant and the reported title differ; analytics see "merge_mayor_tier_1".
    static constexpr Info MergeMayor{2, "merge_mayor_tier_1"};
    static constexpr Info merge_crops_tier_1{3, "merge_crops_tier_1"};
    static constexpr Info merge_crops_tier_2{4, "merge_crops_tier_2"};
    static constexpr Info merge_crops_tier_3{5, "merge_crops_tier_3"};
    static constexpr Info click_crops_tier_4{6, "click_crops_tier_4"};
    static constexpr Info claim_crops_tier_5{7, "claim_crops_tier_5"};
    static constexpr Info click_mayor{8, "click_mayor"};
    static constexpr Info make_order{9, "make_order"};
    static constexpr Info claim_orders_reward{10, "claim_orders_reward"};
    static constexpr Info start_build_PB_tier_1{11, "start_build_PB_tier_1"};
    static constexpr Info complete_build_PB_tier_1{12, "complete_build_PB_tier_1"};
    static constexpr Info open_zone_2{13, "open_zone_2"};
    static constexpr Info destroy_source_lvl_1{14, "destroy_source_lvl_1"};
    static constexpr Info close_dialog_2{15, "close_dialog_2"};
    static constexpr Info merge_x5{16, "merge_x5"};
    static constexpr Info destroy_source_lvl_2{17, "destroy_source_lvl_2"};
    static constexpr Info close_dialog_3{18, "close_dialog_3"};
    static constexpr Info open_first_chest{19, "open_first_chest"};
    // The level_up milestones follow from shouldReportLevel(), which knows levels 2 to 7. They
    // stand among the others where the level is expected, so reaching level 2 early marks the open
    // ones before place 20 as skipped.
    static constexpr Info level_up_2{20, "level_up_2"};
    static constexpr Info close_experience_tutorial{21, "close_experience_tutorial"};
    // The doctor milestones come from shouldReportItem(): "doctor-hero:0", "doctor-hero:1" and
    // "doctor-hero:3" give the three objects, and "doctor-hero:4" gives get_doctor.
    static constexpr Info get_doctor_object_tier_1{22, "get_doctor_object_tier_1"};
    static constexpr Info close_dialog_4{23, "close_dialog_4"};
    static constexpr Info close_heroes_tutorial{24, "close_heroes_tutorial"};
    // Both task milestones come from shouldReportTask(). If the task of place 26 is finished
    // first, this one is reported as "SkippedTo_26" and finishing it later reports nothing.
    static constexpr Info complete_task_af_tier_2{25, "complete_task_af_tier_2"};
    static constexpr Info complete_task_PB_tier_1{26, "complete_task_PB_tier_1"};
    static constexpr Info level_up_3{27, "level_up_3"};
    // The zone milestones 3 to 7 come from shouldReportCloud(), by the id of the cloud, such as
    // "Fog-Zone-3".
    static constexpr Info open_zone_3{28, "open_zone_3"};
    static constexpr Info click_banknotes_tier_2{29, "click_banknotes_tier_2"};
    static constexpr Info close_market_tutorial{30, "close_market_tutorial"};
    static constexpr Info click_object_delivery_tutorial{31, "click_object_delivery_tutorial"};
    static constexpr Info close_object_delivery_tutorial{32, "close_object_delivery_tutorial"};
    static constexpr Info get_doctor_object_tier_2{33, "get_doctor_object_tier_2"};
    static constexpr Info get_doctor_object_tier_3{34, "get_doctor_object_tier_3"};
    static constexpr Info get_doctor{35, "get_doctor"};
    static constexpr Info level_up_4{36, "level_up_4"};
    static constexpr Info open_zone_4{37, "open_zone_4"};
    static constexpr Info close_extra_island_tutorial{38, "close_extra_island_tutorial"};
    // Reported by shouldReportItem() for "strawberry-crops:4".
    static constexpr Info click_crops_strawberry_tier_4{39, "click_crops_strawberry_tier_4"};
    static constexpr Info unblock_CB_1{40, "unblock_CB_1"};
    static constexpr Info build_CB_1{41, "build_CB_1"};
    static constexpr Info close_free_energy_tutorial{42, "close_free_energy_tutorial"};
    static constexpr Info close_worker_tutorial{43, "close_worker_tutorial"};
    static constexpr Info close_discoveries_tutorial{44, "close_discoveries_tutorial"};
    static constexpr Info level_up_5{45, "level_up_5"};
    static constexpr Info first_click_lottery{46, "first_click_lottery"};
    static constexpr Info open_zone_5{47, "open_zone_5"};
    static constexpr Info close_tape_tutorial{48, "close_tape_tutorial"};
    static constexpr Info level_up_6{49, "level_up_6"};
    static constexpr Info open_zone_6{50, "open_zone_6"};
    // Steps within a level come from shouldReportExperience(): 763, 876 and 989 for the three of
    // level 6, and 1257, 1413 and 1570 for those of level 7.
    static constexpr Info level_6_25{51, "level_6_25"};
    static constexpr Info level_6_5{52, "level_6_5"};
    static constexpr Info level_6_75{53, "level_6_75"};
    static constexpr Info level_up_7{54, "level_up_7"};
    static constexpr Info first_spin_fortune_wheel{55, "first_spin_fortune_wheel"};
    static constexpr Info open_zone_7{56, "open_zone_7"};
    static constexpr Info level_7_25{57, "level_7_25"};
    static constexpr Info level_7_5{58, "level_7_5"};
    static constexpr Info level_7_75{59, "level_7_75"};
    static constexpr Info first_click_fly_bonus_rv{60, "first_click_fly_bonus_rv"};
    static constexpr Info first_launch_tutorial_finish{61, "first_launch_tutorial_finish"};
    // Reaching this one ends the funnel: it also reports the first session as completed, and
    // afterwards no step is reported. A milestone added behind it would need lastMilestone in
    // first_session.cpp to move along, or it would never be reported.
    static constexpr Info destroy_source_lvl_3{62, "destroy_source_lvl_3"};
    // Serves as the size of the mask and of the time table, so the valid indices are 0 to 62. It
    // has to grow with the list, or the new id would lie outside both.
    static constexpr int LastId = 63; // One more than the last milestone's id.

    // Each reports the milestone that follows from what has happened, if there is one.
    static void shouldReportTask(const MergeItem& createdObject); // of a finished task that asked for it
    static void shouldReportItem(const MergeItem& item);
    static void shouldReportCloud(const std::string& cloudId);
    // Compares for equality, so a jump from 3 to 5 reports level 5 alone and the milestone of
    // level 4 as skipped.
    static void shouldReportLevel(int level);
    // Takes the total and not the amount added. Above 2000 nothing is reported.
    static void shouldReportExperience(int experience); // after an addition
};

}
