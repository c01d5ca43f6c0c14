#pragma once

#include "engine/draw/font.h"

#include <string>
#include <vector>

namespace quarrytide {

class Painter;

enum class TextAlign { Left, Center, Right };

// What happens when a text is larger than its box.
enum class Overflow {
    Shrink, // the largest size up to the given one at which all of it fits
    Clamp, // lines that don't fit are left out
    Free, // wrapped to the width; the height follows
    Line // one line, never wrapped
};

enum class TextCodes {
    None,
    Label, // [RRGGBB] [RRGGBBAA] [-], [c]..[/c] without the tint, [u]..[/u] underlined
    Rich // <#RRGGBB> and <size=N%>, each up to the next one
};

struct TextStyle {
    Own<Font> font; // Without a font, the game's standard font is used.
    float size = 30;
    Color color; // the tint: multiplies the colours of the text's codes
    Color outline{0, 0, 0, 0};
    float outlineWidth = 0;
    TextAlign align = TextAlign::Center;
    float lineHeight = 1;
    Overflow overflow = Overflow::Shrink;
    TextCodes codes = TextCodes::Label;

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// A text that was wrapped and measured. Units are those of the box, the origin is the block's bottom left.
struct TextLayout {
    struct Piece {
        std::string text;
        const Font* font = nullptr; // none: emoji
        float size = 0;
        Color color;
        bool underlined = false;
        float x = 0, baseline = 0, width = 0;
    };
    Vector2 size; // The size of the printed text.
    float fontSize = 0; // The font size after shrinking.
    int lines = 0;
    bool isCutOff = false; // Lines were left out.
    std::vector<Piece> pieces;

    static TextLayout of(const std::string& text, const TextStyle& style, Vector2 box);
    void paint(Painter& painter, Vector2 origin, const TextStyle& style) const;
};

}
