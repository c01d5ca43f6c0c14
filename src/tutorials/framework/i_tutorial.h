#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class ISubjectContext;
class TutorialCommon;
class TutorialDialogs;

// What its modules and the board's views see of a running tutorial.
class ITutorial : public virtual Object {
public:
    virtual Ref<ISubjectContext> context() const = 0; // Ends with the tutorial.
    virtual void performStepAgain() = 0; // From the beginning, on the board as it is now.

    // Each module is made at its first use.
    virtual TutorialDialogs& dialogs() = 0;
    virtual TutorialCommon& common() = 0;
};

}
