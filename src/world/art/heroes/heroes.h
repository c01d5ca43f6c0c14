#pragma once

#include "board/model/merge_item_types.h"
#include "engine/draw/model.h"
#include "world/art/kit/mood.h"

// The heroes and the pieces that they are merged from. Levels count from 0.
namespace quarrytide::toy {

// The hero faces z, stands on no base and is up to 135 high with a hat.
void heroFigure(Model& m, HeroType type, Mood mood);
void heroBust(Model& m, HeroType type, Mood mood); // The same from the chest up, with empty hands.
void hero(Model& m, HeroType type); // Turned and sized for the board.

void mayorPiece(Model& m, int level);
void doctorPiece(Model& m, int level);
void builderPiece(Model& m, int level);
void farmerPiece(Model& m, int level);
void policePiece(Model& m, int level);
void taxiDriverPiece(Model& m, int level);
void firemanPiece(Model& m, int level);
void designerPiece(Model& m, int level);
void hawaiianPiece(Model& m, int level);
void captainPiece(Model& m, int level);
void surferPiece(Model& m, int level);
void touristPiece(Model& m, int level);

}
