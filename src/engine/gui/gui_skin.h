#pragma once

#include "engine/draw/text.h"
#include "engine/gui/gui_element.h"

namespace quarrytide {

class Canvas;

// The measures and the look of the immediate-mode interface. All measures follow the screen's height.
struct GuiSkin {
    static float unit(); // The usual font size.
    static float gap() { return unit() / 4; } // Between neighbours.
    static float padding() { return unit() / 2; } // Between a frame and what it holds.
    static float titleHeight() { return unit() * 2; }
    static float scrollBarWidth() { return unit(); }
    static float fontSize(const GuiStyle& style);

    static TextStyle textStyle(const GuiElement& element);
    static void paint(Canvas& canvas); // Paints the last pass.
};

}
