#pragma once

#include "engine/core/object.h"
#include "engine/draw/pixels.h"

namespace quarrytide {

class Picture;

// Pictures of the game's own that painters show in place of some of the font's emoji, in texts and on signs alike.
// A replacement holds for as long as the program runs. Any thread may ask.
struct OwnEmoji {
    static void replace(std::string_view emoji, Own<Picture> picture);
    static std::shared_ptr<const Pixels> glyph(char32_t character); // As Emoji::glyph, which answers for all others.
};

}
