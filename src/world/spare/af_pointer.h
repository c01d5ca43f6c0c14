#pragma once

#include "world/pointers/item_pointer.h"

namespace quarrytide {

class CandyLabel;
class CenteredTimer;
class CompositeProgressBar;
class StateLayout;
class UTweenManager;

// The card of an animal factory: its name, its rounds, and either its rest or what collecting costs.
class AFPointer : public ItemPointer {
public:
    enum class AFPopUpStyles { ReadyToBeCollected = 0, WithTimer = 2, ReadyToBeCollectedNoEnergy = 3 };

    static constexpr auto TEMPLATE = "AFPointer";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> popUpTitle, energyCost;
    Ref<CenteredTimer> centeredTimer;
    Ref<StateLayout> stateLayout;
    Ref<CompositeProgressBar> compositeProgressBar;
    Ref<UTweenManager> tween;

    void initContent(const Own<MergeCellContent>& content) override;
    void setDepth(int basicDepth) override;

private:
    void chooseStyle();
    void showRound();

    BackendTime recordedTime;
};

}
