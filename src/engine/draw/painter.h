#pragma once

#include "engine/draw/pixels.h"
#include "engine/draw/shape.h"
#include "engine/draw/text.h"

#include <functional>
#include <memory>
#include <string_view>

namespace quarrytide {

// What fills a shape: one colour, or two that blend from top to bottom or from the middle outwards.
struct Paint {
    Color first, second;
    bool radial = false;

    Paint(const Color& color)
        : Paint(color, color)
    {
    }
    Paint(const Color& top, const Color& bottom)
        : first(top)
        , second(bottom)
    {
    }
    static Paint radialFrom(const Color& middle, const Color& edge)
    {
        Paint paint(middle, edge);
        paint.radial = true;
        return paint;
    }
};

// How a finished picture is set into another one.
struct Stamp {
    Color color; // Multiplies the picture's colours.
    bool grey = false;
    Color edge{0, 0, 0, 0}; // a rim around the picture's outline
    float edgeWidth = 0;
    Color shadow{0, 0, 0, 0};
    float shadowSoftness = 0;
    Vector2 shadowOffset;
    float turned = 0; // degrees
    bool mirrored = false;
};

// Paints a picture, smooth at any resolution. Units are the picture's own, counted from the bottom left, y up.
class Painter {
public:
    Painter(Vector2 size, int width, int height);

    Vector2 size() const { return units; }
    Rect box() const { return {0, 0, units.x, units.y}; }
    // The size of one pixel in units, which is how wide a smooth edge has to be.
    float pixelSize() const { return 2 / (scale.x + scale.y); }

    void fill(const Shape& shape, const Paint& paint);
    // Asks for the colour of each pixel in an area. The point is the middle of the pixel; alpha is straight.
    // On a large area this is slow work; see Hurry.
    void fill(const Rect& area, const std::function<Color(Vector2 point)>& colorAt);
    void stroke(const Shape& shape, const Paint& paint, float width); // The stroke lies inside the shape's edge.
    // Fades out over the softness; without an offset it is a glow.
    void shadow(const Shape& shape, const Color& color, float softness, Vector2 offset = {});
    void clip(const Shape& shape, const std::function<void()>& paint); // what paint() does shows inside the shape only

    // Emoji and other pictures keep their proportions in the middle of the place. Large ones are slow work.
    void emoji(std::string_view glyph, const Rect& place, const Stamp& stamp = {});
    void picture(const Pixels& premultiplied, const Rect& place, const Stamp& stamp = {});
    void text(const std::string& text, const Rect& place, const TextStyle& style);

    void letters(const std::string& text, const Font& font, float size, Vector2 pen, const Color& color, float outline);
    void emojiLine(std::u32string_view glyphs, Vector2 pen, float size, float alpha);

    Pixels finish(); // with straight alpha; the painter is empty afterwards

private:
    void cover(int x, int y, float coverage, uint32_t premultiplied);
    template <class Coverage>
    void sweep(const Shape& shape, const Paint& paint, float softness, const Coverage& coverage);
    void set(const Pixels& premultiplied, int left, int top);
    Vector2 toUnits(int x, int y) const;

    Vector2 units, scale; // pixels a unit
    Pixels canvas; // premultiplied
    std::vector<uint8_t> mask; // of the clip; empty: everything shows
};

}
