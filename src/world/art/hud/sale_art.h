#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pictures of the sales. Each sale has one heap of goods, in a square, for its pop-up and its icon.
struct SaleArt {
    static constexpr unsigned burgundy = 0xc2385a, purple = 0x8a4cd8;

    static Own<Picture> stage(unsigned wallRgb, unsigned floorRgb); // Rays and pennants over a floor. It fits any size.
    static Own<Picture> plainStage(unsigned wallRgb, unsigned floorRgb); // The same without pennants, and lighter.
    static Own<Picture> sticker(unsigned rgb); // A jagged disc.
    static Own<Picture> dog();

    static Own<Picture> starterPack();
    static Own<Picture> superStarterPack();
    static Own<Picture> ultimateValueDeal();
    static Own<Picture> vip();
};

}
