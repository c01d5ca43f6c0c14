/*
 * Paints the game's name from back to front: all shadows, the letters that stand in the wave, the
 * wave itself, then the letters before it.
 */
#include "world/art/story/title_name.h"

#include "world/art/story/stone_letter.h"
#include "world/art/story/title_wave.h"

namespace quarrytide {

namespace {
using Stones = std::vector<const StoneLetter*>;

// Neighbours share one contour.
void paintStones(Painter& painter, const Stones& stones)
{
    for (const StoneLetter* stone : stones) stone->paintContour(painter);
    for (const StoneLetter* stone : stones) stone->paint(painter);
}
}

void TitleName::paint(Painter& painter)
{
    // One character for each letter of gameName(), in its order, and a dot puts the letter before
    // the wave. Another number of letters needs another mask.
    constexpr std::string_view standsInWave = "Q.A..Y.I.."; // Those that would be hard to read there stand before it.
    const auto letters = StoneLetter::gameName();
    // These hold pointers into letters, which must stay unchanged until the last stone is painted.
    Stones inWave, before;
    for (size_t i = 0; i < letters.size(); ++i) (standsInWave[i] == '.' ? before : inWave).push_back(&letters[i]);

    const TitleWave wave;
    for (const StoneLetter& letter : letters) letter.paintShadow(painter);
    paintStones(painter, inWave);
    wave.paintShadow(painter);
    wave.paint(painter);
    paintStones(painter, before);
}

}
