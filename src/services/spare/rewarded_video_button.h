#pragma once

#include "engine/ui/button.h"
#include "runtime/app/signal.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

// A button that offers a video: it fades while there is none, and a tap then says so.
class RewardedVideoButton : public Component {
public:
    Ref<Button> button; // set by the layout; at first the one on the same object
    SignalVoid signalOnClick; // a video was asked for, and there is one
    BehaviorSubject<bool> isEnabled{true}; // its owner's own switch

    void start() override;

protected:
    virtual void setAvailability(bool available);

private:
    void onClick();
    void setButtonAlpha(float alpha);
};

}
