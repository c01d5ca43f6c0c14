#pragma once

#include "board/model/merge_point.h"
#include "engine/ui/widget.h"
#include "world/spare/table_textures.h"

namespace quarrytide {

struct ITable;

// Builds a flat board from the pieces of an atlas: chequered cells with borders and corners, or a mask that dims all
// cells but a few. The islands have a painted ground instead. Each build adds to the mesh, so a widget is built once.
class MergeTableRenderer : public Widget {
public:
    struct Quad {
        Rect place; // in the widget's units
        Rect uvs; // in shares of the atlas
        Color color;
    };

    Ref<TableTextures> tableTextures;
    Vector2 backgroundOffset; // of all cells
    Own<Picture> mainTexture;

    // Without holes, the points inside the bounds that the table lacks are drawn as ground, too.
    void createNormalTable(const ITable* newTable, int cellWidth, bool holes_inside);
    void createInvertedTable(const ITable& newTable, int cellWidth, const std::vector<MergePoint>& show_points,
        Ref<Widget> scene_background, Ref<Widget> tableRendererWidget);
    const std::vector<Quad>& mesh() const { return quads; } // later ones are drawn over earlier ones

    void start() override { MakePixelPerfect(); }
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    using TablePiece = TableTextures::TablePiece;

    void MakePixelPerfect();
    void prepairTextures() { mainTexture = tableTextures->tableSprite; }
    void drawEdges(const ITable& table, MergePoint at);
    void drawBorder(const TablePiece& img_n, MergePoint at);
    void drawFiller(const TablePiece& img_n, const Rect& place);
    Rect spriteDrawingDimensions(MergePoint p, const TablePiece& img) const;
    static Rect spriteDrawingUVs(const TablePiece& img);

    std::vector<Quad> quads;
    int cell_width = 0;
};

}
