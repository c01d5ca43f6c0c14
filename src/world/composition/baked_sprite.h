#pragma once

#include "engine/ui/widget.h"

namespace quarrytide {

class Sprite;

// Many sprites that stand still, drawn by one widget in the order of adding.
class BakedSprite : public Widget {
public:
    void add(const Sprite& sprite); // as it looks and stands now, but opaque
    size_t count() const { return pieces.size(); }

    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    struct Piece {
        Own<Picture> picture;
        Rect place;
        Transform2 inWidget;
        Drawing drawing;
    };
    std::vector<Piece> pieces;
};

}
