#pragma once

#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"

#include <optional>

namespace quarrytide {

enum class PurchaseModeState { Booster = 1, Coins = 2, Lives = 3 };

// One thing that a purchase brings.
struct PurchaseItem {
    PurchaseModeState state = PurchaseModeState::Booster;
    int64_t quantity = 0; // of lives: how long, in milliseconds
    std::string iconName;
};

// Shows it in a row of a pop-up.
class PopUpPurchaseItem : public Component {
public:
    // Set by the layout.
    bool isNewDesign = false; // with the quantities
    Ref<StateLayout> purchaseModeStateLayout;
    Ref<CandyLabel> quantity, livesQuantity; // may be missing

    void init(const PurchaseItem& item);

    std::optional<PurchaseItem> cachedItem; // the last one
};

}
