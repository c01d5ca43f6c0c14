/*
 * Carries the tutorial statuses as a pending action: fields() writes them out, and updatePlayer()
 * applies them to the local player.
 */
#pragma once

#include "backend/records/merge_pending_action.h"

namespace quarrytide {

struct TutorialStatusSaveAction : MergePendingActionOf<"merge.tutorial.save"> {
    Own<AllTutorialStatuses> tutorialStatuses;

    explicit TutorialStatusSaveAction(Own<AllTutorialStatuses> tutorialStatuses)
        : tutorialStatuses(std::move(tutorialStatuses))
    {
    }
    std::optional<std::string> replacementKey() const override { return ""; }
    void fields(Fields& f) override { f("tutorialStatuses", tutorialStatuses); }
    /* The whole list takes the place of the player's, with no merging, so it must be complete. */
    void updatePlayer(MergePlayer& player) override { player.tutorialStatuses = tutorialStatuses; }
};

}
