#pragma once

namespace quarrytide {

// In which worlds the pop-up of a running offer has shown itself. It is kept until the offer ends there, or the game.
struct SaleShowSaver {
    bool isShowedMain = false;
    bool isShowedSecond = false;
};

}
