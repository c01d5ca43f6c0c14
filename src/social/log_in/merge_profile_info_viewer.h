#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"
#include "social/records/social_auth_data.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;

// The card of one profile that the player may keep.
class MergeProfileInfoViewer : public Component {
public:
    // Set by the layout.
    Ref<CandyLabel> labelLevels, labelCoins, labelCrystals;
    Ref<CandyButton> buttonLoad;

    Signal<MergeProfileDiff> signalOnLoadClick;

    void init(const MergeProfileDiff& diff);
};

}
