#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class ISaleInfo;
class Place;
class StateLayout;
struct SalePriceParams;

// A sale's price on a coloured tag. The tag has a line for an old price, which stays empty.
class SalePrice final : public Component {
public:
    enum class BackgroundState { Green = 0, Pink = 1, Blue = 2 };

    struct Labels {
        Ref<CandyLabel> newPrice, oldPrice; // Each may be missing.
    };

    static Ref<SalePrice> addTo(const Place& place);

    // Set by the layout.
    Ref<StateLayout> backgroundStateLayout;
    Labels green, pink, blue;

    void init(const SalePriceParams* someSalePriceParams) const;

private:
    const Labels& labelsOf(BackgroundState state) const;
};

struct SalePriceParams {
    SalePrice::BackgroundState state = SalePrice::BackgroundState::Green;
    Own<ISaleInfo> saleInfo;
};

}
