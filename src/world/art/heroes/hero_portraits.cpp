#include "world/art/heroes/hero_portraits.h"

#include "world/art/heroes/heroes.h"
#include "world/art/items/model_pictures.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
struct PortraitKind {
    const char* name;
    void (*model)(Model&, HeroType, Mood);
    Rect square; // It is the same for all moods, so that nobody jumps or grows when a mood changes.
    int pixels;
};

constexpr PortraitKind facePortrait{"face", &toy::heroBust, {-63, 70, 126, 126}, 256};
constexpr PortraitKind facePortraitWithTopHat{"face", &toy::heroBust, {-69, 70, 138, 138}, 256};
constexpr PortraitKind figurePortrait{"figure", &toy::heroFigure, {-100, 12, 196, 196}, 768};

// The model leans back, so that it is seen nearly from the height of its eyes. It is lifted, since the ground would
// cut off its heels.
Own<Picture> portrait(const PortraitKind& kind, HeroType hero, Mood mood)
{
    const auto build = [=](Model& m) {
        m.placed({0, 25, 0}, 1, 41, [&] { m.tilted({}, {1, 0, 0}, -12, [&] { kind.model(m, hero, mood); }); });
    };
    const auto name = fmt::format("Hero {} {} {}", kind.name, static_cast<int>(hero), static_cast<int>(mood));
    return ModelPictures::detail(name, build, kind.square, kind.pixels);
}
}

Own<Picture> HeroPortraits::face(HeroType hero, Mood mood)
{
    return portrait(hero == HeroType::Mayor ? facePortraitWithTopHat : facePortrait, hero, mood);
}

Own<Picture> HeroPortraits::figure(HeroType hero, Mood mood)
{
    return portrait(figurePortrait, hero, mood);
}

}
