#pragma once

#include "board/game/board_fwd.h"

namespace quarrytide {

class BuildingExtension;

// Which buttons the complete-now pop-up shows.
enum class CompleteNowStyles {
    OnlyCrystalsButton = 0,
    CrystalsAndAd = 1,
    CrystalsAndStop = 2,
    CrystalsStopAndAd = 3,
    WithFreeButton = 4
};

struct CompleteNowParams {
    Ref<CellContentRenderer> currentRenderer; // The view of the item whose timer runs.
    Ref<MergeMechanics> mechanics;
    Ref<BuildingExtension> buildingExtension; // Only for a construction.
    CompleteNowStyles style = CompleteNowStyles::OnlyCrystalsButton; // It holds until the countdown has started.
    bool canUseAds = false;
};

}
