/*
 * Checks the quads that the table renderer builds for three shapes: a single cell, a ring of cells
 * round a hole, and a mask with one cell left open. Each case sets up a table, builds the mesh,
 * then judges the quads by their place or by the piece of the texture they show.
 */
#include "world/spare/merge_table_renderer.h"

#include "board/model/generic_table.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

class FlatBoards : public GameTest {
protected:
    using Atlas = TableTextures;
    struct Cells : ITable {
        std::vector<MergePoint> points;
        bool shouldRenderCell(MergePoint point) const override { return std::ranges::count(points, point) > 0; }
    };

    static Ref<MergeTableRenderer> renderer()
    {
        const auto widget = SceneObject::create("Board")->addComponent<MergeTableRenderer>();
        widget->tableTextures = widget->object()->addComponent<TableTextures>();
        return widget;
    }
    // Compares centres only: the uvs are scaled by 500 to texture pixels, so a quad of another
    // size with the same centre would also match.
    static auto isPiece(const Atlas::TablePiece& piece)
    {
        return testing::Truly([piece](const MergeTableRenderer::Quad& quad) {
            return (quad.uvs.centre() * 500 - piece.textureRect.centre()).length() < 0.01f;
        });
    }
};

TEST_F(FlatBoards, OneCellHasEdgesOnlyToTheLeftAndBelow)
{
    Cells table;
    table.points = {{0, 0}};
    const auto board = renderer();
    board->createNormalTable(&table, 150, true);
    ASSERT_THAT(board->mesh(),
        testing::ElementsAre(isPiece(Atlas::outerAngle.SW), isPiece(Atlas::topBorder.W), isPiece(Atlas::aBorder.WN),
            isPiece(Atlas::aBorder.WS), isPiece(Atlas::topBorder.S), isPiece(Atlas::aBorder.SW),
            isPiece(Atlas::aBorder.SE), isPiece(Atlas::ActiveOdd)));
    EXPECT_EQ(board->mesh()[4].place, (Rect{66, -66, 18, 66}));
    // 0.488 of the 500 pixels is pixel 244.
    EXPECT_NEAR(board->mesh()[4].uvs.x, 0.488f, 1e-5f);
}

TEST_F(FlatBoards, AHoleIsFilledOrGetsEdges)
{
    Cells table;
    table.maxX = table.maxY = 2;
    table.points = {{0, 0}, {1, 0}, {2, 0}, {0, 1}, {2, 1}, {0, 2}, {1, 2}, {2, 2}};
    const auto inHole = [&](bool keepsHoles) {
        const auto board = renderer();
        board->createNormalTable(&table, 100, keepsHoles);
        // With cells of 100 the middle cell (1, 1) spans 100 to 200 both ways, and a quad belongs
        // to it if its centre does.
        return std::ranges::count_if(
            board->mesh(), [](const auto& quad) { return Rect{100, 100, 100, 100}.contains(quad.place.centre()); });
    };
    EXPECT_EQ(inHole(false), 1);
    EXPECT_EQ(inHole(true), 8); // four edges and four inner corners
}

TEST_F(FlatBoards, AMaskCoversAllButTheChosenCells)
{
    Cells table;
    table.width = 3, table.height = 2;
    const auto background = SceneObject::create("Background")->addComponent<Widget>();
    const auto ground = SceneObject::create("Ground")->addComponent<Widget>();
    background->setSize(1000, 600), ground->setSize(300, 200);
    const auto mask = renderer();
    mask->createInvertedTable(table, 100, {{1, 1}}, background, ground);

    float covered = 0;
    for (const auto& quad : mask->mesh()) {
        covered += quad.place.width * quad.place.height;
        // The ground is centred, so it starts at (350, 200) and the open cell spans 450 to 550 by
        // 300 to 400, with its centre here.
        EXPECT_FALSE(quad.place.contains({500, 350}));
    }
    // Overlaps would raise the sum and gaps lower it.
    EXPECT_EQ(covered, 1000 * 600 - 100 * 100);
}

}
}
