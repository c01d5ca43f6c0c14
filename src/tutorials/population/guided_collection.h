#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// Base of the lessons in which the player collects inhabitants while nothing else can be touched, and nothing but the
// population shows on the HUD.
class GuidedCollection : public TutorialBase {
protected:
    using TutorialBase::TutorialBase;

    static constexpr auto COCKTAIL_GROUP = "\u0441ocktail"; // It begins with a Cyrillic Es.

    static bool isGroupOnMap(const std::string& groupId); // Outside the fog, and not blocked.

    void blockGame(Ref<ISubjectContext> lifetime);
    void showPopulation(); // Lifts the block of the interface. The rest of the HUD stays away until the lesson ends.
    void showMask(bool isShown);
    // Lights the item, and lets the player touch nothing else. False when the lesson had to be skipped.
    Task<bool> presentItem(Own<MergeCell> cell);
    Task<> waitForTap(Own<MergeCell> cell);

    // A whole step: waits until the screen is calm, and then has the player collect the item that `choose` answers.
    Task<> collectOne(std::function<Own<MergeCell>()> choose);

private:
    Task<> collect(std::function<Own<MergeCell>()> choose);
    Task<> takeTurnInQueue();

    bool holdsQueue = false;
    Ref<ISubjectContext> maskContext;
    Own<ISubjectContext> secondContext; // It holds the block of the interface.
};

}
