#pragma once

#include "board/model/generic_table.h"

namespace quarrytide {

// The view of a bare cell, which is no more than its place.
struct CellRenderer : ICell { };

}
