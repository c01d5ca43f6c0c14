#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class UIRichLabel;

enum class MergePhrase {
    FirstTopHatMergePopupTutorial = 0,
    WheatProgress1 = 1,
    WheatProgress2 = 2,
    WheatProgress3 = 3,
    CrownToCrown = 4,
    CrownToDiamonds = 5,
    MergeWoodToGetPlank = 6,
    MergeWrenchToGetWorker = 7,
    WorkerTime = 8,
    DragWorker = 9,
    DailyObjectives = 10,
    DailyObjectives2 = 11,
    FreeChestInMarket = 12,
    Step5 = 13,
    BonusWorker1 = 14,
    BonusWorker2 = 15,
    CommunityBuilding = 16,
    Discoveries = 17,
    FreeEnergy = 18,
    SuperMerge1 = 19,
    SuperMerge2 = 20,
};

// Fills the label of a tutorial's message with one of the phrases that have colours and pictures.
class TutorialMergeTextTranslation : public Component {
public:
    // Set by the layout.
    Ref<UIRichLabel> label;
    MergePhrase mergePhraseTextValue = MergePhrase::FirstTopHatMergePopupTutorial;

    void initLabel(); // A value without a phrase leaves the label empty.

    void created() override { initLabel(); }
};

}
