#pragma once

#include "engine/core/guid.h"
#include "world/pointers/item_pointer.h"

namespace quarrytide {

class CandyLabel;
class CenteredTimer;
class ProgressBar;

// The card above a selected bonus worker: his name and the working time that he has left.
class BonusWorkerPointer : public ItemPointer {
public:
    static constexpr auto TEMPLATE = "BonusWorkerPointer";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> popUpTitle;
    Ref<ProgressBar> progressBar;
    Ref<CenteredTimer> centeredTimer;

    void initContent(const Own<MergeCellContent>& content) override;
    void setDepth(int basicDepth) override;

private:
    Guid savedContentGuid;
    int64_t savedBonusWorkerDuration = 0; // In seconds.
};

}
