#pragma once

#include "tutorials/framework/message_tutorial.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

// Explains a task that asks for any merges, when the player wants to be shown its item.
class Tutorial_MergeTask final : public MessageTutorial {
public:
    static Own<TutorialProgress> tutorialId() { return TutorialManager::Instance().TutorialMergeTask; }
    static void startTutorial() { make<Tutorial_MergeTask>(tutorialId())->runTutorial(); }

    using MessageTutorial::MessageTutorial;

private:
    enum class MergeTaskMessages { MergeTaskGeneral = 0 };

    int totalSteps() const override { return 1; }
    Task<> performStepAction(int) override { co_return showNextMessage(MergeTaskMessages::MergeTaskGeneral); }
};

}
