#pragma once

#include "tutorials/framework/tutorial_base.h"

namespace quarrytide {

// A tutorial that explains something over the dimmed screen. The HUD stays in sight, but nothing on it can be touched.
// Unless a subclass starts in another way, a tap beside the message skips the tutorial.
class MessageTutorial : public TutorialBase {
public:
    using TutorialBase::TutorialBase;

protected:
    void onStart() override;

    Ref<BlockGUI> holdScene(); // Stops the board, the camera and the HUD, and brings the messages.
    SignalVoid dimScreen(Ref<ISubjectContext> until); // The signal tells of taps on the dimmed screen.
};

}
