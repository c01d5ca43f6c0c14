#pragma once

#include "engine/core/object.h"

#include <string>

namespace quarrytide {

class Picture;

// A currency's sign on a button. Its white rim sets a crystal off from blue, and a banknote from green.
Own<Picture> priceSign(const std::string& glyph);

}
