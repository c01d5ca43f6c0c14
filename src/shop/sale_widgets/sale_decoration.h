#pragma once

#include "shell/widgets/state_layout.h"

namespace quarrytide {

class Place;

// A picture in a sale's pop-up that has several looks.
template <class State>
class SaleDecoration final : public Component {
public:
    static Ref<SaleDecoration> addTo(const Place& place, State state);

    Ref<StateLayout> layout;

    void setStyle(State state) const { layout->setState(state); }
};

enum class SaleBackgroundState { BlueAndYellowShop = 1, BurgundyScene = 2, PurpleScene = 3, GreenDogHouse = 4 };
using SaleBackground = SaleDecoration<SaleBackgroundState>; // The stage on which the goods stand.

enum class SaleContentBackgroundState { BlueWithHeroine = 1, Beige = 2, Beige2 = 3, Beige3 = 4 };
using SaleContentBackground = SaleDecoration<SaleContentBackgroundState>; // The ground of the list of goods.

enum class SaleHeroState { Heroine = 1, Granny = 2, Dog = 3 };
using SaleHero = SaleDecoration<SaleHeroState>; // Who presents the goods.

}
