#pragma once

#include "shell/scenes/answering_pop_up.h"
#include "social/records/social_auth_data.h"

namespace quarrytide {

class MergeProfileInfoViewer;

// Shows the two profiles that one account has led to, and asks which of them goes on.
class MergeProfilesPopUp : public AnsweringPopUp<MergeProfileDiff> {
public:
    static constexpr auto SCENE = "MergeProfilesPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<std::optional<MergeProfileDiff>> createPopUp(Ref<GameScene> parent, MergeProfileResult mergeOptions);

    Ref<MergeProfileInfoViewer> currentPlayer, previousPlayer; // Set by the layout.

private:
    void offer(const Ref<MergeProfileInfoViewer>& viewer, const std::optional<MergeProfileDiff>& profile);
};

}
