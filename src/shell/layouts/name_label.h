#pragma once

#include "shell/layouts/place.h"

namespace quarrytide {

// A label for the name of a player, which may hold anything. The name stays on one line, label codes in it show as they
// were typed, and one that is too long shrinks a little and is then cut, with an ellipsis.
Ref<CandyLabel> layOutNameLabel(const Place& place, const TextLook& look = {});

}
