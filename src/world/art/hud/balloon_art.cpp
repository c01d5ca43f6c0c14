/*
 * Makes the square pictures of the balloons and the bubble. The balloons are built as models and
 * share one pixel size, while the bubble is painted flat on the first call and found again by its
 * name later.
 */
#include "world/art/hud/balloon_art.h"

#include "engine/draw/art.h"
#include "world/art/hud/icon_models.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/props.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr int balloonPixels = 448;

// The film of a bubble is nearly clear in the middle. It thickens towards the rim, where it shimmers from pink at the
// lower right to blue at the upper left.
Color soapFilmAt(Vector2 fromMiddle)
{
    // Where x equals y, on the diagonal from lower left to upper right, pink is 0.5.
    const float pink = std::clamp(0.5f + 0.55f * (fromMiddle.x - fromMiddle.y), 0.0f, 1.0f);
    // The sixth power keeps the film thin for long: 0.11 in the middle, about 0.12 halfway and 0.9
    // at the rim. Beyond the rim the length is held at 1.
    const float thickness = 0.11f + 0.79f * std::pow(std::min(fromMiddle.length(), 1.0f), 6.0f);
    return {0.55f + 0.45f * pink, 0.9f - 0.2f * pink, 1, thickness};
}

void paintSoapBubble(Painter& painter)
{
    const Vector2 middle = painter.box().centre();
    // The 4 left free hold the outer outline, which is drawn 2 outside the sphere.
    const float radius = middle.x - 4;
    const Shape sphere = Shape::disc(middle, radius);
    const auto crescent = [&](Vector2 towards) {
        // The disc that is taken away is larger but moved back, so a sliver is left on the side of
        // towards. For {0.09, -0.09} it lies at the lower right and is about 0.067 of the radius
        // at its widest.
        return Shape::disc(middle, 0.88f * radius) - Shape::disc(middle - towards * radius, 0.94f * radius);
    };
    painter.clip(sphere,
        [&] { painter.fill(painter.box(), [&](Vector2 point) { return soapFilmAt((point - middle) / radius); }); });
    painter.stroke(sphere.grown(2), Color::hex(0x3c64b8, 0.55f), 2);
    painter.stroke(sphere, Color::hex(0xffffff, 0.9f), 2.5f);
    painter.fill(crescent({0.09f, -0.09f}), Color::hex(0xffffff, 0.55f));
    const Vector2 glint = middle + Vector2{-0.48f, 0.58f} * radius;
    painter.fill(Shape::ellipse({glint.x - 21, glint.y - 10, 42, 20}).turned(40), Color::hex(0xffffff, 0.9f));
    painter.fill(Shape::disc(middle + Vector2{-0.74f, 0.26f} * radius, 5), Color::hex(0xffffff, 0.85f));
}
}

Own<Picture> BalloonArt::gift()
{
    return ModelPictures::icon("Gift balloon", [](Model& m) { toy::iconModel(m, Icon::Balloon); }, balloonPixels);
}

Own<Picture> BalloonArt::video()
{
    return ModelPictures::icon("Video balloon", [](Model& m) { toy::iconModel(m, Icon::VideoBalloon); }, balloonPixels);
}

Own<Picture> BalloonArt::energySale(bool secondWorld)
{
    const auto build = [secondWorld](Model& m) {
        toy::basket(m, 24, 16);
        m.placed({0, 10, 0}, 0.7f, 0, [&] { toy::iconModel(m, secondWorld ? Icon::SecondEnergy : Icon::Energy); });
        m.placed({0, 6, 0}, 1, 0, [&] { toy::envelope(m, toy::Tint::orange); });
    };
    return ModelPictures::icon(secondWorld ? "Second energy balloon" : "Energy balloon", build, balloonPixels);
}

Own<Picture> BalloonArt::empty()
{
    return ModelPictures::icon("Empty balloon", [](Model& m) { toy::envelope(m, toy::Tint::teal); }, balloonPixels);
}

Own<Picture> BalloonArt::bubble()
{
    constexpr auto name = "Soap bubble";
    if (!Art::find(name)) Art::add(name, {200, 200}, &paintSoapBubble);
    return Art::find(name);
}

}
