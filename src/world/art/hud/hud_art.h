#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

namespace quarrytide {

class Painter;
class Picture;

// The pieces of the HUD and of the signs on the board: cream in the pop-ups' wooden rim. Text is brown on cream, and
// white with a dark edge elsewhere. Bars, captions and round buttons come from StockArt, symbols from Icons.
struct HudArt {
    static Own<Picture> counter(); // It fits any size; 226 x 78 suits an icon and a number.
    static Own<Picture> bubble(); // A pointer with its tip at the bottom. It fits any size; the tip takes 34 units.
    static Own<Picture> sideBubble(); // The same with its tip on the left, which takes 24 units.
    static Own<Picture> medallion(unsigned rgb); // A round button without a symbol, 128 x 128.
    static Own<Picture> medallion(unsigned rgb, const Own<Picture>& symbol);
    static Own<Picture> plus(); // For a round button, 60 x 60.
    static Own<Picture> attention(); // A red dot with an exclamation mark, 60 x 60.

    static Own<Picture> levelStar(); // Behind the player's level, 130 x 130.
    static Own<Picture> star(bool reached); // One of a row above a factory or a mine, 60 x 60.
    static Own<Picture> lock(bool golden); // A padlock with room for a level star or a portrait, 130 x 160.
    static Own<Picture> selection(); // The frame of a cell, 220 x 136.
    static Own<Picture> sparkle(); // 60 x 60.

    // A level has the same color in every chain, so that it can be told where the digit is too small to read.
    static void paintLevelBadge(Painter& painter, Vector2 at, int displayLevel, bool last);
};

}
