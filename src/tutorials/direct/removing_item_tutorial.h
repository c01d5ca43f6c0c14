#pragma once

#include "tutorials/framework/message_tutorial.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

// Tells that the remove tool has to be dragged. Reading that counts for nothing: only a removal finishes the tutorial.
class RemovingItemTutorial final : public MessageTutorial {
public:
    static Own<TutorialProgress> tutorialId() { return TutorialManager::Instance().TutorialRemovingItem; }
    static void startTutorial() { make<RemovingItemTutorial>(tutorialId())->runTutorial(); }

    using MessageTutorial::MessageTutorial;

private:
    enum class RemovingMessages { OnRemovingClick = 0 };

    bool markOnEnd() const override { return false; }
    void onStart() override { holdScene(); }
    int totalSteps() const override { return 1; }
    Task<> performStepAction(int) override
    {
        co_return showNextMessage(RemovingMessages::OnRemovingClick, true, dimScreen(context()));
    }
};

}
