#pragma once

#include "world/pointers/item_pointer.h"

#include <functional>

namespace quarrytide {

class CandyButton;
class CenteredTimer;

// The card above a selected site that waits for a worker: how long the work takes, and the button that starts it. One
// template has a second button, which sends a bonus worker.
class BuildItemPointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "BuildItemPointer";
    static void layOut(Ref<SceneObject> root);
    struct WithBonusWorker {
        static constexpr auto TEMPLATE = "BuildBothItemPointer";
        static void layOut(Ref<SceneObject> root);
    };

    // Shows the card for work of this many milliseconds, with the second button while a bonus worker can be sent.
    static void showAbove(CellContentRenderer& view, int64_t duration, std::function<void(MergePoint)> sendBonusWorker);

    Ref<CandyButton> buttonBuild, buttonBonusWorker; // The second one may be missing, and its handler with it.
    Ref<PointerButtonClickHandler> bonusWorkerButtonClickHandler;
    Ref<CenteredTimer> centeredTimer;
    Subject<MergePoint> onBonusClick;

    void setTimer(int64_t duration);
    void setBonusWorkerButtonText(const std::string& text);

    void init(Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info) override;
    void setDepth(int basicDepth) override;

private:
    void onBonusWorkerClick() { onBonusClick.emit(cellCoordinates()); }

    int64_t savedDuration = -1;
};

}
