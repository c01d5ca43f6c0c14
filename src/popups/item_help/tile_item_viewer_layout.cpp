/*
 * Builds the picture of a board item standing on a patch of grass as large as its footprint.
 * addTo() creates one lawn sprite and one item sprite, then registers a state for each of four
 * footprints with the StateLayout. A state swaps the lawn's picture for one drawn by paintLawn()
 * and resizes the same item sprite, so choosing a tile state is all it takes to change the view.
 */
#include "popups/item_help/tile_item_viewer.h"
#include "shell/layouts/place.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

namespace {

constexpr Vector2 lawnSize{400, 260};

// The cells of a footprint as a slab of turf, as wide as the picture at most.
void paintLawn(Painter& painter, MergeSize size)
{
    // Half the width of one cell. The size counts from zero, so {1, 1} is two by two cells and
    // gets 380 / 4 = 95, which makes the slab 380 wide. A single cell would get 190 and is held to
    // 150.
    const float half = size == MergeSize{} ? 150 : 380.0f / static_cast<float>(2 + size.width + size.height);
    const Vector2 alongX{half, half * 0.575f}, alongY{-half, half * 0.575f};
    const auto forEachCell = [&](const auto& paint) {
        for (int x = 0; x <= size.width; ++x)
            for (int y = 0; y <= size.height; ++y) {
                const Vector2 middle = lawnSize * 0.5f + alongX * (static_cast<float>(x) - size.width * 0.5f)
                    + alongY * (static_cast<float>(y) - size.height * 0.5f);
                // Each cell is drawn 7 short of its half width, which leaves a seam between
                // neighbours.
                const Vector2 right{half - 7, 0}, up{0, (half - 7) * 0.575f};
                paint(Shape::polygon({middle - right, middle - up, middle + right, middle + up}, 5), (x + y) % 2 == 0);
            }
    };
    // The farthest copy is painted first, so that the nearer ones cover all but its edge. Drops 16
    // and 12 take the first colour, 8 and 4 the second.
    for (const float drop : {16.0f, 12.0f, 8.0f, 4.0f})
        forEachCell([&](const Shape& cell, bool) {
            painter.fill(cell.grown(2).moved({0, -drop}), Color::hex(drop > 8 ? 0xb07f52 : 0x5fa436));
        });
    forEachCell([&](const Shape& cell, bool isLight) {
        painter.fill(cell, {Color::hex(isLight ? 0xa4de62 : 0x94d455), Color::hex(isLight ? 0x8ccf4c : 0x7fc444)});
    });
}

}

Ref<TileItemViewer> TileItemViewer::addTo(const Place& place)
{
    const auto root = place.object("Tile");
    // Everything below is measured for a square of 400, so an area of 200 by 300 gives a scale of
    // 0.5.
    const float scale = std::min(place.area.width, place.area.height) / 400;
    root->setLocalScale({scale, scale, 1});

    const auto viewer = root->addComponent<TileItemViewer>();
    const auto lawn = Place(root, {0, -75, 0, 0}).middle(lawnSize.x, lawnSize.y).widget<Sprite>("Lawn");
    viewer->itemSprite = Place(root, {}).widget<Sprite>("Item");
    viewer->itemSprite->fixedAspect = true;

    struct Look {
        MergeSize footprint;
        int side;
        float y;
    };
    viewer->stateLayout = root->addComponent<StateLayout>();
    for (const Look look : {Look{{0, 0}, 230, -10}, {{1, 0}, 290, -5}, {{0, 1}, 290, -5}, {{1, 1}, 340, 10}}) {
        const auto grass =
            Picture::painted("lawn", lawnSize, [look](Painter& painter) { paintLawn(painter, look.footprint); });
        viewer->stateLayout->add(getTileState(look.footprint),
            {StateLayoutNode(lawn).with(grass),
                StateLayoutNode(viewer->itemSprite).sized(look.side, look.side).at({0, look.y})});
    }
    return viewer;
}

}
