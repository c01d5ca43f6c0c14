/*
 * Shows a single message over a held, dimmed scene, and starts only if the tutorial's progress
 * allows it at that moment.
 */
#pragma once

#include "tutorials/framework/message_tutorial.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

// Retired: nothing starts it. It tells that better factories bring new recipes.
class Tutorial_OnUnknownRecipe final : public MessageTutorial {
public:
    static Own<TutorialProgress> tutorialId() { return TutorialManager::Instance().TutorialOnUnknownRecipeClick; }
    static void startTutorial()
    {
        // In any other status the call does nothing, so callers needn't check first.
        if (tutorialId()->currentStatus == TutorialCurrentStatus::CanStartNow)
            make<Tutorial_OnUnknownRecipe>(tutorialId())->runTutorial();
    }

    using MessageTutorial::MessageTutorial;

private:
    enum class RecipeMessages { UpgradeFactories = 0 };

    void onStart() override
    {
        holdScene();
        dimScreen(context());
    }
    int totalSteps() const override { return 1; }
    // The step index is ignored because totalSteps allows just one step.
    Task<> performStepAction(int) override { co_return showNextMessage(RecipeMessages::UpgradeFactories); }
};

}
