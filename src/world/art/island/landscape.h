#pragma once

#include "world/art/island/climate.h"

#include "engine/core/vector.h"

#include <vector>

namespace quarrytide {

class Painter;

// A view over land and sea from a little above the ground, up to the horizon and the sky. It is made of the board's own
// ground, plants and buildings. Lengths are those of the models, in which a cell is 100 wide. Places count from the
// middle of the scene: to the right, and away from the eye.
struct Landscape {
    struct Eye {
        float distance = 1000, height = 225; // of the eye from the middle of the scene
        float zoom = 1.9f; // units of the picture for one of the models', in the middle of the scene
        float foot = 430; // how high above the picture's lower edge that middle lies
    };
    struct Weather {
        unsigned zenith, horizon; // The colours of the sky. What is far away fades into the lower one.
        float sight; // At this distance from the middle, half of the colours are gone.
        float sunshine = 0.55f; // How bright the air gets under the sun, from 0 to 1. Without sun there are no clouds.
        int clouds = 0; // Another number brings other clouds.
        Color light{}; // multiplies the colours of all that stands on the ground
    };
    struct Land {
        CoastFeature::Kind kind; // A headland or a beach. Everything else is sea.
        Vector2 middle;
        float radius;
    };
    struct Figure {
        Scenery look;
        int seed = 0;
        Vector2 place;
        float scale = 1, degrees = 0;
        bool isToy = false; // It has a contour, as the board's items do. Scenery has hardly any.
    };
    struct Path { // It bends smoothly at its points.
        std::vector<Vector2> points;
        float width;
    };
    struct Puff { // of heavy fog, which is as wide as a cell
        Vector2 place;
        float scale = 1;
    };

    const Climate* climate;
    const Sea* sea;
    Eye eye;
    Weather weather;
    std::vector<Land> lands;
    std::vector<Path> paths;
    std::vector<Figure> figures;
    std::vector<Puff> fog;

    void paint(Painter& painter) const; // This is slow work; see Hurry.
};

}
