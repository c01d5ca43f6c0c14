#pragma once

#include "engine/draw/art.h"

namespace quarrytide {

// The colors that mean something everywhere.
struct Palette {
    static constexpr unsigned green = 0x63bf2f; // free things and coins
    static constexpr unsigned blue = 0x3a9be8; // crystals
    static constexpr unsigned orange = 0xf5922b; // real money
    static constexpr unsigned violet = 0x9a63e0; // videos
    static constexpr unsigned red = 0xe2503f;
    static constexpr unsigned grey = 0x9a9ca8;
    static constexpr unsigned cream = 0xfff3dc;
    static constexpr unsigned sand = 0xf3dcb4;
    static constexpr unsigned brown = 0x6b4423; // text on cream
    static constexpr unsigned night = 0x1f2a44; // dark plates, and the edge of white text
};

// The pieces that all scenes and pop-ups are made of, so that they look alike. Frames and bars fit any size.
struct StockArt {
    static Own<Picture> button(unsigned rgb);
    static Own<Picture> roundButton(unsigned rgb);
    static Own<Picture> frame(unsigned rgb = Palette::cream); // The background of a pop-up.
    static Own<Picture> titleBar(unsigned rgb = Palette::blue);
    static Own<Picture> plate(unsigned rgb = Palette::sand); // The background of a row or a card inside a pop-up.
    static Own<Picture> darkPlate(); // The background of a counter above the island.
    static Own<Picture> inset(unsigned rgb = 0xdcc093); // A sunken background for text fields and progress bars.
    static Own<Picture> barFill(unsigned rgb = Palette::green);

    static Own<Picture> emoji(const std::string& glyph); // with a soft shadow
    static Own<Picture> cross();
    static Own<Picture> check();
    static Own<Picture> info();
    static Own<Picture> arrow(); // It points to the right.
    static Own<Picture> glow(unsigned rgb = 0xffffff);
    static Own<Picture> rays(unsigned rgb = 0xfff0a0); // Rays of light for the back of a prize.
};

}
