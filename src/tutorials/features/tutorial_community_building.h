#pragma once

#include "tutorials/framework/message_tutorial.h"

namespace quarrytide {

class ContentOverviewPopUp;

// Explains the first community building, opens its pop-up for the player and points at the button that collects.
class Tutorial_CommunityBuilding final : public MessageTutorial {
public:
    static Own<TutorialProgress> tutorialId();
    static bool canStartTutorial() { return isDue(*tutorialId()) && communityBuildingConstructed(); }
    static void startTutorial() { make<Tutorial_CommunityBuilding>(tutorialId())->runTutorial(); }

    using MessageTutorial::MessageTutorial;

private:
    enum class CommunityBuildingTutorialInfos { ShowInfoPopUp = 0, None = 1 };

    // The cell of the last finished building, or none. It is looked up anew, because the player may have moved the
    // building while the tutorial waited for its turn.
    static Own<MergeCell> buildingCell();
    static bool communityBuildingConstructed() { return buildingCell() != nullptr; }

    void onStart() override { holdScene(); }
    int totalSteps() const override { return 2; }
    Task<> performStepAction(int step) override { return step == 0 ? showInfoPopUp() : showCollectPopUp(); }

    Task<> showInfoPopUp();
    Task<> showCollectPopUp();
    void attachArrowToCollectButton(Ref<ContentOverviewPopUp> popUp);
};

}
