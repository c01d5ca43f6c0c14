#pragma once

#include "events/records/player_battle_pass.h"

#include <utility>

namespace quarrytide {

struct MergeCell;

// Points that were just earned at a cell. The cell is never stored.
struct BpTableExperience : BpExperiencePiece {
    Own<MergeCell> cell;

    BpTableExperience(Own<MergeCell> cell, int points)
        : BpExperiencePiece(points)
        , cell(std::move(cell))
    {
    }
};

}
