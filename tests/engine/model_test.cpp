/*
 * Renders small models and reads single pixels to check size, light, shadow, nested placement and
 * cuts. A RenderedModel renders once when it is made; each query then projects a point of the
 * model onto the screen and looks it up in the body or shadow layer.
 */
#include "engine/draw/model.h"

#include <gtest/gtest.h>

namespace quarrytide {

namespace {
// A model's pixels at one a unit, by their place on the screen.
class RenderedModel {
public:
    explicit RenderedModel(const Model& model)
        : layers(model.render({-150, -100, 300, 300}, 1))
    {
    }
    Color body(Vector3 point) const { return at(layers.body, Model::onScreen(point)); }
    Color shadow(Vector3 point) const { return at(layers.shadow, Model::onScreen(point)); }

private:
    static Color at(const Pixels& pixels, Vector2 place)
    {
        // The area begins at x -150 and ends at y 200, and rows count downwards: the screen's
        // origin is column 150, row 200.
        return pixels.color(below(place.x + 150), below(200 - place.y));
    }
    Model::Layers layers;
};
}

TEST(Models, ACellIsTwoHundredUnitsWideAndTheSunStandsToTheUpperLeft)
{
    Model cube;
    cube.box({}, {100, 100, 100}, {0x808080});
    EXPECT_NEAR(cube.bounds(false).width, 200, 10);
    EXPECT_EQ(cube.outline().size(), 6u);

    const RenderedModel rendered(cube);
    const float top = rendered.body({0, 100, 0}).g, left = rendered.body({0, 50, 50}).g;
    EXPECT_GT(top, left);
    EXPECT_GT(left, rendered.body({50, 50, 0}).g);
    EXPECT_GT(rendered.shadow({60, 0, -30}).a, rendered.shadow({-30, 0, 60}).a + 0.1f);
}

TEST(Models, PlacementsNestAndHoldForPaintAndCutsToo)
{
    Model model;
    model.placed({0, 60, 0}, 2, 90, [&] { // Inside, z points along the model's x.
        // The cut at inner height 0 lies at 60 outside. The ball spans 40 to 80 there, so 42 is
        // empty.
        model.clipped({0, 0, 0}, {0, -1, 0}, [&] {
            model.mirrored([&] { model.ball({20, 0, 0}, 10, {0x0000ff}); });
            model.spot({-20, 10, 0}, 5, 0xff0000);
        });
        // Turned, doubled and raised, the centre {0, 0, 30} comes to {60, 60, 0}; the radius of 10
        // becomes 20, which puts the rim at {80, 60, 0}.
        model.ring({0, 0, 30}, {0, 1, 0}, 10, 2, {0x00ff00});
    });
    const RenderedModel rendered(model);
    EXPECT_GT(rendered.body({0, 80, 40}).r, 0.6f) << "The mirrored ball was added last, and has the spot";
    EXPECT_LT(rendered.body({0, 80, -40}).r, 0.4f);
    EXPECT_EQ(rendered.body({0, 42, 40}).a, 0) << "Its lower half is cut off";
    EXPECT_GT(rendered.body({80, 60, 0}).g, 0.4f);
    EXPECT_EQ(rendered.body({60, 60, 0}).a, 0) << "The ring has a hole";
}

}
