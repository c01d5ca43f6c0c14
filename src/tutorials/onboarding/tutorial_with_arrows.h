#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// Base of the lessons that leave the player free, and only bring an item into view and point at it.
class TutorialWithArrows : public TutorialBase {
protected:
    using TutorialBase::TutorialBase;

    static constexpr auto oldTutorialId = "How-To-Play"; // The retired onboarding taught the same.
    static constexpr Vector2 ARROW_OFFSET{0, 50};

    static const MergeItem* mayor();
    Own<MergeCell> findPopulationBuilding(); // May be none.

    Task<> waitForOtherFlows(); // It leaves the step when that is over by then.
    // Waits for the other flows, and then for the camera. False when the item can't be touched: the lesson is skipped.
    Task<bool> bringIntoView(Own<MergeCell> cell);
    Task<> pointAtPopulation(Own<MergeCell> cell); // The step is recorded when the player has collected it.
    Task<> pointAtHero(Own<MergeCell> cell); // Until the player touches a hero.

    struct Source {
        int level;
        MergePoint point; // The search for it starts here.
    };
    // Points at the sources until the player has used them up. False when one of them still stands after that.
    Task<bool> pointAtSources(std::vector<Source> sources);
};

}
