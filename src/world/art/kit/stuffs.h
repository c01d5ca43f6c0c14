/*
 * Names the shared colors and surfaces as compile-time constants that model code hands to the
 * drawing calls. A Stuff carries a color together with its grain and further surface values. Tint
 * holds bare colors for places that take an unsigned, and lacquer and jewel turn such a color into
 * a Stuff. The constants are inline, so the files that include this header share one object for
 * each.
 */
#pragma once

#include "engine/draw/stuff.h"

// The palette of the game's models. Everything that builds models lives in this namespace.
namespace quarrytide::toy {

inline constexpr Stuff timber{0xe0a45c}, darkTimber{0x94592f}, planks{0xdc9c54, Grain::Planks},
    staves{0xc98646, Grain::Staves}, bark{0x96603a, Grain::Bark};
inline constexpr Stuff wicker{0xe2ac5e, Grain::Weave}, straw{0xf2c444, Grain::Straw},
    sacking{0xd9a866, Grain::Plain, 0, 5}, leaf{0x58b838};
inline constexpr Stuff plaster{0xfff1d6}, masonry{0xc4bcb4, Grain::Blocks}, brickwork{0xd8603c, Grain::Bricks},
    paving{0xe6d6b8, Grain::Blocks, 0, 4};
inline constexpr Stuff stone{0xa9a7b4, Grain::Rock, 0, 3.5f}, soil{0xa26c40, Grain::Plain, 0, 5}, soot{0x33242a};
inline constexpr Stuff gold{0xffc62a, Grain::Plain, 1}, silver{0xd3deec, Grain::Plain, 1},
    copper{0xf09a58, Grain::Plain, 0.8f}, iron{0x667088, Grain::Plain, 0.5f};
inline constexpr Stuff glass{0x8fdcff, Grain::Plain, 1}, rubber{0x44405a}, lamp{0xffee9a, Grain::Plain, 0, 2, 0.8f};

// The colors of painted things.
struct Tint {
    static constexpr unsigned red = 0xe8483c, orange = 0xf68a24, yellow = 0xffd230, green = 0x58b838, teal = 0x20b4a8,
                              sky = 0x38b0f4, blue = 0x3c78e0, violet = 0x9060e0, pink = 0xf870a8, white = 0xffffff,
                              cream = 0xfff6e4, ink = 0x2a2030;
};

// As it is constexpr, it can also initialise constants elsewhere, as in mixerOrange =
// lacquer(Tint::orange).
constexpr Stuff lacquer(unsigned rgb)
{
    return {rgb, Grain::Plain, 0.8f};
}

constexpr Stuff jewel(unsigned rgb)
{
    return {rgb, Grain::Facets, 0.7f, 1.3f};
}

}
