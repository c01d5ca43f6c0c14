#pragma once

#include "engine/core/task.h"
#include "popups/complete_now/complete_now_params.h"

namespace quarrytide {

class CompleteNowPopUp;
class GameScene;

// What the two flows of the complete-now pop-up share. A flow ends once, on every way out. Its steps run one at a time,
// and only while the pop-up and the board are open and the item is still there.
class CompleteNowRouteBase : public Object {
public:
    CompleteNowRouteBase(CompleteNowParams data, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene);

protected:
    Task<> showPopUp();
    bool canAct() const;
    Own<MergeCell> currentItemCell() const;
    void close();

    virtual Task<> speedUp() = 0; // For crystals.
    virtual void freeSpeedUp() = 0;
    virtual Task<> adSpeedUp() { co_return; } // Only constructions offer a video.
    virtual void cancellation() = 0; // The player has confirmed the stop.

    const CompleteNowParams data;
    const Ref<MergeGameRunner> gameRunner;

private:
    void onPopUpOpened(Ref<CompleteNowPopUp> opened);
    Task<> runAlone(Task<> (CompleteNowRouteBase::*step)());
    Task<> onFreeClick();
    Task<> onCancellationClick();
    Task<> endAfter(Task<bool> shown);

    const Ref<GameScene> scene;
    Ref<CompleteNowPopUp> popUp;
    Completion<> ended;
    bool isBusy = false;
};

}
