#pragma once

#include "engine/ui/widget.h"

#include <functional>

namespace quarrytide {

// Shows a picture, or nothing.
class Sprite : public Widget {
public:
    enum class Type { Simple, Sliced, Tiled, Filled };
    enum class FillFrom { Left, Right, Bottom, Top };

    Own<Picture> picture;
    Type type = Type::Simple;
    float fillAmount = 1; // The visible part of a Filled sprite, from 0 to 1.
    FillFrom fillFrom = FillFrom::Left;
    bool mirroredX = false, mirroredY = false;
    bool fixedAspect = false; // the picture keeps its proportions in the middle of the widget
    bool grey = false;
    // Changes the final colour just before drawing. Factors above 1 brighten.
    std::function<Color(const Color&)> colorEffect;

    // What a button puts on top while it is hovered, pressed or disabled.
    Own<Picture> statePicture;
    Color stateColor;

    void setPicture(const std::string& name); // see Art::get

    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    Rect shownShare() const;
    Own<Picture> lastShown; // It stands in while a worker paints the picture that replaces it.
};

}
