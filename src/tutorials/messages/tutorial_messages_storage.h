#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"
#include "runtime/subjects/subject_context.h"

#include <optional>

namespace quarrytide {

class TutorialBase;
class TutorialGirl;
class Widget;

struct TutorialStepInformation {
    std::string stepId; // The name of a member of the tutorial's enumeration of messages.
    Ref<TutorialGirl> informationRoot;
};

// All messages of one tutorial, of which at most one shows. tutorial_messages_layout.cpp lists them.
class TutorialMessagesStorage : public Component {
public:
    std::vector<TutorialStepInformation> steps; // Set by the layout.

    Ref<Widget> getWidget();
    const TutorialStepInformation* getInfoForStep(const std::string& stepId) const; // None for an unknown name.
    Ref<Widget> getCurrentStepWidget() const; // The bubble that shows, or none. Its parts follow its size.
    Ref<SceneObject> continueButton() const; // That of the message that shows, if it has one.

    // Hides the message that shows, and shows the named one if there is one. It goes when one of its controls has led
    // the tutorial on.
    void moveToStep(const std::string& stepId, Ref<TutorialBase> tutorialBase, bool assignMoveToNextStep,
        const std::optional<SignalVoid>& signalToMoveNextStep);

private:
    void hideLastStep();
    void leadOn(const SignalVoid& signal, Ref<TutorialBase> tutorial, void (TutorialBase::*action)());

    Ref<Widget> storageWidget;
    Ref<TutorialGirl> lastStep;
    const Own<ISubjectContext> showing = make<ManualSubjectContext>(); // The listeners of the message that shows.
};

}
