#pragma once

#include "engine/core/guid.h"
#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class CenteredTimer;
class CompositeProgressBar;
class StateLayout;
class UTweenManager;
struct MergeCellContent;
struct PhaseData;

enum class ObstaclePopUpStyles { WithTimer = 0, WithoutTimer = 1 };

// What the cards of all obstacles share: the phases that are left, and the time and the price of the next one.
class ObstacleItemBase : public Component {
public:
    Ref<CenteredTimer> centeredTimer;
    Ref<CandyLabel> priceLabel;
    Ref<StateLayout> popUpLayout;
    Ref<CompositeProgressBar> compositeProgressBar;
    Ref<UTweenManager> tween;

    void initContent(const Own<MergeCellContent>& content);
    void setDepth(int basicDepth);
    int currentPhase() const { return _currentPhase; } // Counted from 0. It stands still while a countdown runs.

private:
    void showPhase(const PhaseData& phase);
    void showPrice(int energy);

    Guid savedContentGuid;
    int savedRemainingCount = 0;
    int _currentPhase = 0;
    bool showsCountdown = false;
};

}
