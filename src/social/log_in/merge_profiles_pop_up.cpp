/*
 * Offers up to two profiles as cards and answers with the one whose button is clicked. createPopUp
 * fills both cards through offer(), which also connects their buttons to the answer.
 */
#include "social/log_in/merge_profiles_pop_up.h"

#include "engine/scene/scene_object.h"
#include "social/log_in/merge_profile_info_viewer.h"

namespace quarrytide {

Task<std::optional<MergeProfileDiff>> MergeProfilesPopUp::createPopUp(
    Ref<GameScene> parent, MergeProfileResult mergeOptions)
{
    // The options are captured by value, so they don't depend on createPopUp's parameters still
    // being there.
    return ask<MergeProfilesPopUp>(parent, [mergeOptions](Ref<MergeProfilesPopUp> popUp) {
        popUp->offer(popUp->currentPlayer, mergeOptions.currentPlayer);
        popUp->offer(popUp->previousPlayer, mergeOptions.previousPlayer);
    });
}

void MergeProfilesPopUp::offer(
    const Ref<MergeProfileInfoViewer>& viewer, const std::optional<MergeProfileDiff>& profile)
{
    // Without a profile the card is hidden and gets no listener, so it can't be chosen.
    if (!profile) return viewer->object()->setActive(false);
    viewer->init(*profile);
    viewer->signalOnLoadClick.AddListener(this, [this](MergeProfileDiff chosen) { answer(std::move(chosen)); });
}

}
