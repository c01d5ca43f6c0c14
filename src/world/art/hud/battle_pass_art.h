#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;

// The pictures of the battle pass.
struct BattlePassArt {
    // Each kind has an emblem for its button and a small scene for its pop-ups. All are square.
    static Own<Picture> workersEmblem();
    static Own<Picture> workersPoster();
    static Own<Picture> ordersEmblem();
    static Own<Picture> ordersPoster();
    static Own<Picture> chestEmblem();
    static Own<Picture> chestPoster();
    static Own<Picture> mergeEmblem();
    static Own<Picture> mergePoster();

    static Own<Picture> prizes(); // A heap of what the stages pay.
    static Own<Picture> goldenTicket(); // The ticket among its royal prizes.

    // The bar is made of segments that touch. Those at its ends are rounded on the left.
    static constexpr float BAR_HEIGHT = 48;
    static Own<Picture> barTrack(bool isEnd);
    static Own<Picture> barFill(bool isEnd);
    static Own<Picture> divider();
};

}
