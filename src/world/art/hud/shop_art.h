#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The cards of the shops, and the heaps of goods on them. Offers count from 0, from the smallest to the largest.
struct ShopArt {
    static constexpr float CARD_HEAD = 88; // The height of a card's coloured head.
    static constexpr int BANKNOTES_OFFERS = 3, CRYSTALS_OFFERS = 6, ENERGY_OFFERS = 3, VIDEO_PRIZES = 5;

    static Own<Picture> card(unsigned rgb); // It fits any size.
    static Own<Picture> tab(bool selected); // It fits any size, and stands on the shelf.
    static Own<Picture> shelf(); // The sunken ground behind the cards. It fits any size.

    static Own<Picture> banknotes(int offer);
    static Own<Picture> crystals(int offer);
    static Own<Picture> energy(int offer, bool secondWorld);
    static Own<Picture> bundle(int offer, bool secondWorld);
    static Own<Picture> videoPrize(int video, bool secondWorld);
    static Own<Picture> lockedGoods(); // A parcel that stands for what the player can't buy yet.
    static Own<Picture> piggyBank(int fill); // From 0 to 2. The fuller it is, the more crystals lie around it.
};

}
