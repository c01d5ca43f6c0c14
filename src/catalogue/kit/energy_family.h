#pragma once

#include "catalogue/kit/tables.h"

namespace quarrytide {

// Bottles of energy. Each world has its own, with equal levels.
MergeItemGroup buildEnergy(const char* id, const char* tableId);

}
