/*
 * Paints the two atlases of a flat board and defines the pieces that are cut from them. The pieces
 * are computed from a grid of cells, while the ground painter uses plain pixel coordinates of the
 * same grid, so a change to one needs a change to the other. Border pieces are taken from the
 * cells next to the painted ground, because the rim lies outside it.
 */
#include "world/spare/table_textures.h"

#include "engine/draw/picture.h"

namespace quarrytide {

namespace {
using Piece = TableTextures::TablePiece;

constexpr float atlasCell = TableTextures::Cell, angle = TableTextures::Angle;
constexpr float farAngle = atlasCell - angle, betweenAngles = atlasCell - 2 * angle;
constexpr Rect FullCell{0, 0, atlasCell, atlasCell};
constexpr Rect AngleTopLeft{0, farAngle, angle, angle}, AngleTopRight{farAngle, farAngle, angle, angle};
constexpr Rect AngleBottomLeft{0, 0, angle, angle}, AngleBottomRight{farAngle, 0, angle, angle};

// Moves a rectangle from its cell to the atlas by whole cells. AngleTopLeft is {0, 56, 44, 44}, so
// in column 4, row 0 it becomes {400, 56, 44, 44}.
constexpr Piece pieceAt(Rect inCell, float column, float row)
{
    return {inCell, {inCell.x + atlasCell * column, inCell.y + atlasCell * row, inCell.width, inCell.height}};
}

// A pixel is left out on each side, so that no neighbour of the atlas shows at the seams.
constexpr Piece wholeCellAt(float column, float row)
{
    return {FullCell, {atlasCell * column + 1, atlasCell * row + 1, atlasCell - 2, atlasCell - 2}};
}

// The ends of the atlas's edges, this many cells from their middles.
constexpr TableTextures::CornerDouble edgeEnds(float distance)
{
    // Cell 2 is the middle of an edge. A distance of 1 gives cells 3 and 1, next to the board's
    // corners; a distance of 0 gives cell 2 for both.
    const float after = 2 + distance, before = 2 - distance;
    return {.NE = pieceAt(AngleBottomRight, after, 4),
        .EN = pieceAt(AngleTopLeft, 4, after),
        .WN = pieceAt(AngleTopRight, 0, after),
        .NW = pieceAt(AngleBottomLeft, before, 4),
        .ES = pieceAt(AngleBottomLeft, 4, before),
        .SE = pieceAt(AngleTopRight, after, 0),
        .SW = pieceAt(AngleTopLeft, before, 0),
        .WS = pieceAt(AngleBottomRight, 0, before)};
}

void paintGroundAtlas(Painter& painter)
{
    const Shape board = Shape::box({100, 100, 300, 300}) - Shape::box({200, 200, 100, 100});
    // The widest shape goes first and each later one covers its inside, which leaves an outer band
    // of 6 and an inner band of 10.
    painter.fill(board.grown(16), Color::hex(0x8a6058));
    painter.fill(board.grown(10), Color::hex(0xe8b882));
    painter.fill(board, Color::hex(0x8ccf4c));
    // This is cell (2, 1), which ActiveEven shows. ActiveOdd's cell (1, 1) keeps the board's own
    // green.
    painter.fill(Shape::box({200, 100, 100, 100}), Color::hex(0x80c444));
}

void paintMaskAtlas(Painter& painter)
{
    painter.fill(Shape::box(FullCell), Color::hex(0x10203a, 0.6f));
}
}

const Piece TableTextures::ActiveOdd = wholeCellAt(1, 1);
const Piece TableTextures::ActiveEven = wholeCellAt(2, 1);
const Piece TableTextures::TutorialFill = wholeCellAt(0, 0);

// These come from the hole in the middle. Its lower strip borders the ground below it, so N is
// {244, 200, 12, 44} in the atlas.
const TableTextures::Single TableTextures::topBorder{.N = pieceAt({angle, 0, betweenAngles, angle}, 2, 2),
    .E = pieceAt({0, angle, angle, betweenAngles}, 2, 2),
    .W = pieceAt({farAngle, angle, angle, betweenAngles}, 2, 2),
    .S = pieceAt({angle, farAngle, betweenAngles, angle}, 2, 2)};

const TableTextures::Corner TableTextures::outerAngle{.NE = pieceAt(AngleBottomLeft, 4, 4),
    .WN = pieceAt(AngleBottomRight, 0, 4),
    .ES = pieceAt(AngleTopLeft, 4, 0),
    .SW = pieceAt(AngleTopRight, 0, 0)};

const TableTextures::Corner TableTextures::innerBorder{.NE = pieceAt(AngleTopRight, 2, 2),
    .WN = pieceAt(AngleTopLeft, 2, 2),
    .ES = pieceAt(AngleBottomRight, 2, 2),
    .SW = pieceAt(AngleBottomLeft, 2, 2)};

const TableTextures::CornerDouble TableTextures::aBorder = edgeEnds(1);
const TableTextures::CornerDouble TableTextures::sBorder = edgeEnds(0);

void TableTextures::created()
{
    constexpr Vector2 size{TextureSize, TextureSize};
    if (!tableSprite) tableSprite = Picture::painted("Table atlas", size, &paintGroundAtlas);
    if (!tutorialSprite) tutorialSprite = Picture::painted("Table mask atlas", size, &paintMaskAtlas);
}

}
