/*
 * Scales one emoji by how far its level lies along the chain and sets the later levels on a drum.
 */
#include "world/art/families/families.h"
#include "world/art/kit/stuffs.h"

namespace quarrytide::toy {

void glyphItem(Model& m, std::string_view emoji, int level, int levels)
{
    // Level 3 of five has a share of 0.75, so its base is 7.5 high and still paving, as silver
    // needs more.
    const float share = levels > 1 ? level / (levels - 1.0f) : 0.5f, base = share < 0.55f ? 0 : 3 + 6 * share;
    if (base > 0) m.drum({}, 30 + 14 * share, base, level == levels - 1 ? gold : share > 0.75f ? silver : paving);
    m.glyph({12, base, 12}, 62 + 22 * share, emoji);
}

}
