#pragma once

#include "engine/ui/label.h"

#include <vector>

namespace quarrytide {

enum class LetterEdges { Shown, Ignored }; // The outlines that some texts have.

// Where a label really paints something: letters with their tails and accents, and the pictures among them. It gives
// both ends of each row of pixels, in the object's own units.
std::vector<Vector2> paintedEnds(Label& label, LetterEdges edges);

}
