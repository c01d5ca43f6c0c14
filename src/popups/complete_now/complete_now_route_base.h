#pragma once

#include "popups/complete_now/complete_now_pop_up.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

// What the two flows of the complete-now pop-up share.
class CompleteNowRouteBase : public PopUpRoute<CompleteNowPopUp> {
public:
    CompleteNowRouteBase(CompleteNowParams data, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene);

protected:
    Task<std::monostate> showPopUp() { return openPopUp(scene, data); }
    bool isOffered() const override; // The item is still there.
    Own<MergeCell> currentItemCell() const;

    virtual Task<> speedUp() = 0; // For crystals.
    virtual void freeSpeedUp() = 0;
    virtual Task<> adSpeedUp() { co_return; } // Only constructions offer a video.
    virtual void cancellation() = 0; // The player has confirmed the stop.

    const CompleteNowParams data;
    const Ref<MergeGameRunner> gameRunner;

private:
    void initButtons() override;
    Task<> onFreeClick();
    Task<> onCancellationClick();

    const Ref<GameScene> scene;
};

}
