#pragma once

#include "shell/scenes/pop_up.h"

#include <utility>

namespace quarrytide {

// Base of the flows whose pop-up stays open while the player pays for their choice, in the shop or with a video. The
// flow gets exactly one outcome: that of the first choice, or the refusal when the pop-up ends without one.
template <class ChoicePopUp, class Outcome>
class ChoiceRoute : public Object {
protected:
    // `fill` finds popUp set, and connects its buttons. The task ends inside report(), or when the player closes.
    Task<Outcome> openPopUp(Ref<GameScene> scene, Outcome refusal, std::function<void()> fill)
    {
        forget(show(scene, std::move(refusal), std::move(fill)));
        return operationResult.task();
    }

    bool isOpen() const { return popUp && !popUp->hideStarted(); }
    // True for the first choice only. Whoever gets a yes has to report().
    bool choose() { return isOpen() && !std::exchange(hasChosen, true); }
    void report(Outcome outcome) { operationResult.set(std::move(outcome)); }
    void hidePopUp()
    {
        if (popUp) popUp->hide();
    }

    Ref<ChoicePopUp> popUp;

private:
    Task<> show(Ref<GameScene> scene, Outcome refusal, std::function<void()> fill)
    {
        co_await PopUp::show<ChoicePopUp>(scene, [this, refusal, fill](Ref<ChoicePopUp> opened) {
            popUp = opened;
            popUp->signalOnClose.AddListener(this, [this, refusal] { onClose(refusal); });
            fill();
        });
        onClose(refusal);
    }

    void onClose(const Outcome& refusal)
    {
        if (!std::exchange(hasChosen, true)) report(refusal);
    }

    Completion<Outcome> operationResult;
    bool hasChosen = false;
};

}
