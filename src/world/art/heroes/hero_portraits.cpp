#include "world/art/heroes/hero_portraits.h"

#include "world/art/heroes/heroes.h"
#include "world/art/items/model_pictures.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// The squares are the same for all heroes and moods, so that nobody jumps or grows when a mood changes.
constexpr Rect faceSquare{-58, 76, 116, 116}, figureSquare{-100, 12, 196, 196};

// The figure leans back, so that it is seen nearly from the height of its eyes. It is lifted, since the ground would
// cut off its heels.
Own<Picture> portrait(const char* kind, HeroType hero, Mood mood, const Rect& square, int side)
{
    const auto build = [=](Model& m) {
        m.placed({0, 25, 0}, 1, 41, [&] { m.tilted({}, {1, 0, 0}, -12, [&] { toy::heroFigure(m, hero, mood); }); });
    };
    const auto name = fmt::format("Hero {} {} {}", kind, static_cast<int>(hero), static_cast<int>(mood));
    return ModelPictures::detail(name, build, square, side);
}
}

Own<Picture> HeroPortraits::face(HeroType hero, Mood mood)
{
    return portrait("face", hero, mood, faceSquare, 256);
}

Own<Picture> HeroPortraits::figure(HeroType hero, Mood mood)
{
    return portrait("figure", hero, mood, figureSquare, 768);
}

}
