/*
 * Turns a table into a list of textured quads, which draw() later paints in the order they were
 * added. createNormalTable() lays ground on the cells and borders on the empty points around them,
 * while createInvertedTable() covers all but the shown cells and the area around the board. Both
 * set the texture and cell width first, because drawBorder() scales each piece by that width.
 * drawFiller() is the one place where quads are added.
 */
#include "world/spare/merge_table_renderer.h"

#include "board/model/generic_table.h"
#include "engine/core/numbers.h"

namespace quarrytide {

void MergeTableRenderer::createNormalTable(const ITable* newTable, int cellWidth, bool holes_inside)
{
    if (!newTable) return;
    prepairTextures();
    cell_width = cellWidth;
    const ITable& table = *newTable;
    // The upper bounds are exclusive, so the loop covers one extra ring of points on each side to
    // hold the outer borders. With minX 0 and maxX 3 the cells are 0 to 2, and x runs from -1 to
    // 3.
    for (int x = table.minX - 1; x <= table.maxX; ++x)
        for (int y = table.minY - 1; y <= table.maxY; ++y) {
            const bool isInner = x >= table.minX && x < table.maxX && y >= table.minY && y < table.maxY;
            if (table.shouldRenderCell({x, y}) || (isInner && !holes_inside))
                drawBorder((x + y) % 2 == 0 ? TableTextures::ActiveOdd : TableTextures::ActiveEven, {x, y});
            else
                drawEdges(table, {x, y});
        }
}

// A point without ground draws the edges of its neighbours.
void MergeTableRenderer::drawEdges(const ITable& table, MergePoint at)
{
    const auto isShowableCell = [&](int x, int y) { return table.shouldRenderCell({at.x + x, at.y + y}); };
    const bool up = isShowableCell(0, 1), down = isShowableCell(0, -1);
    const bool left = isShowableCell(-1, 0), right = isShowableCell(1, 0);
    const bool upLeft = isShowableCell(-1, 1), upRight = isShowableCell(1, 1);
    const bool downLeft = isShowableCell(-1, -1), downRight = isShowableCell(1, -1);
    // Picks the piece at the end of a side: one kind if the diagonal neighbour has ground too, so
    // that the edge runs on, and another if the edge stops here.
    const auto end = [](bool goesOn) -> auto& { return goesOn ? TableTextures::sBorder : TableTextures::aBorder; };
    const auto& middle = TableTextures::topBorder;
    const auto &inner = TableTextures::innerBorder, &outer = TableTextures::outerAngle;

    // Each side with ground gets a middle piece and its ends. Where two adjacent sides meet, one
    // inner corner is drawn by the first of them, and the conditions on the other side keep it
    // from being drawn twice. The last four rows are for ground that touches only diagonally. With
    // ground above alone, three pieces are drawn: middle.S, aBorder.SW and aBorder.SE.
    const std::pair<bool, const TablePiece&> pieces[] = {
        {up, middle.S},
        {up, left ? inner.WN : end(upLeft).SW},
        {up && !right, end(upRight).SE},
        {left, middle.E},
        {left, down ? inner.SW : end(downLeft).ES},
        {left && !up, end(upLeft).EN},
        {down, middle.N},
        {down, right ? inner.ES : end(downRight).NE},
        {down && !left, end(downLeft).NW},
        {right, middle.W},
        {right, up ? inner.NE : end(upRight).WN},
        {right && !down, end(downRight).WS},
        {downLeft && !down && !left, outer.NE},
        {downRight && !down && !right, outer.WN},
        {upLeft && !up && !left, outer.ES},
        {upRight && !up && !right, outer.SW},
    };
    for (const auto& [isDrawn, piece] : pieces)
        if (isDrawn) drawBorder(piece, at);
}

void MergeTableRenderer::createInvertedTable(const ITable& newTable, int cellWidth,
    const std::vector<MergePoint>& show_points, Ref<Widget> scene_background, Ref<Widget> tableRendererWidget)
{
    mainTexture = tableTextures->tutorialSprite;
    cell_width = cellWidth;
    const Rect background = scene_background->rect();
    const Transform2& place = object()->worldTransform();
    // Adding the origin first cancels the shift that undo() takes away, so only the rest of the
    // transform is undone.
    const Vector2 corner = place.undo(place.origin + tableRendererWidget->worldCorners()[0]); // as a direction
    backgroundOffset = corner + Vector2{background.width, background.height} / 2;

    for (int x = 0; x < newTable.width; ++x)
        for (int y = 0; y < newTable.height; ++y)
            if (std::ranges::find(show_points, MergePoint(x, y)) == show_points.end())
                drawBorder(TableTextures::TutorialFill, {x, y});

    const auto [left, bottom] = backgroundOffset;
    const auto wide = static_cast<float>(cellWidth * newTable.width);
    const float right = left + wide, top = bottom + static_cast<float>(cellWidth * newTable.height);
    // The four strips frame the board without overlapping, so no spot is covered twice. With a
    // background of 1000 by 800, the board's corner at (200,150) and a board of 600 by 500, the
    // left and right strips are 200 wide and 800 high, and those below and above are 600 wide and
    // 150 high. They already include backgroundOffset, so they go to drawFiller() and not to
    // drawBorder().
    for (const Rect& beside : {Rect{0, 0, left, background.height}, Rect{left, 0, wide, bottom},
             Rect{left, top, wide, background.height - top},
             Rect{right, 0, background.width - right, background.height}})
        drawFiller(TableTextures::TutorialFill, beside);
}

void MergeTableRenderer::drawBorder(const TablePiece& img_n, MergePoint at)
{
    const Rect place = spriteDrawingDimensions(at, img_n);
    drawFiller(img_n, {place.x + backgroundOffset.x, place.y + backgroundOffset.y, place.width, place.height});
}

void MergeTableRenderer::drawFiller(const TablePiece& img_n, const Rect& place)
{
    // The current color is copied into the quad, so a later change of it affects only quads added
    // afterwards.
    quads.push_back({place, spriteDrawingUVs(img_n), color});
}

Rect MergeTableRenderer::spriteDrawingDimensions(MergePoint p, const TablePiece& img) const
{
    const auto cell = static_cast<float>(cell_width);
    const float scale = cell / TableTextures::Cell;
    const Vector2 corner = Vector2(p) * cell + Vector2{img.cellRect.x, img.cellRect.y} * scale;
    const float left = roundHalfEven(corner.x), bottom = roundHalfEven(corner.y);
    // Rounds the far edge and subtracts the near one, so that both edges lie on whole units. At a
    // scale of 0.5, a piece 25 wide that starts at 45 ends at 57.5, which rounds to 58, so it is
    // 13 wide.
    return {left, bottom, roundHalfEven(left + scale * img.cellRect.width) - left,
        roundHalfEven(bottom + scale * img.cellRect.height) - bottom};
}

Rect MergeTableRenderer::spriteDrawingUVs(const TablePiece& img)
{
    constexpr float share = 1 / TableTextures::TextureSize;
    const Rect& pixels = img.textureRect;
    return {pixels.x * share, pixels.y * share, pixels.width * share, pixels.height * share};
}

void MergeTableRenderer::MakePixelPerfect()
{
    // Rounds odd lengths up to the next even one: 7 becomes 8, and 8 stays 8.
    const auto even = [](float length) { return (roundToInt(length) + 1) / 2 * 2; };
    if (mainTexture) setSize(even(mainTexture->size().x), even(mainTexture->size().y));
}

// The whole atlas is laid out so that the piece falls on its quad, and only the piece is shown.
void MergeTableRenderer::draw(Canvas& canvas, const Transform2& toPixels, const Color&)
{
    for (const auto& [place, uvs, tint] : quads) {
        // A quad at x 100, 50 wide, that shows the share from 0.25 with a width of 0.125 needs an
        // atlas 400 wide, placed at 100 - 0.25 * 400 = 0.
        const float wide = place.width / uvs.width, high = place.height / uvs.height;
        canvas.draw(*mainTexture, {place.x - uvs.x * wide, place.y - uvs.y * high, wide, high}, toPixels,
            {.color = tint.withAlpha(tint.a * finalAlpha()), .shown = uvs});
    }
}

}
