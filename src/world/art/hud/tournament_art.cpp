/*
 * Supplies the tournament's pictures. The podium, the extra hour and the gifts are 3D scenes, put
 * together from icon models, boxes and a gift box and rendered through ModelPictures::icon(). The
 * medal is painted flat and kept in Art under a name with its colour.
 */
#include "world/art/hud/tournament_art.h"

#include "engine/draw/art.h"
#include "engine/draw/painter.h"
#include "world/art/hud/icon_models.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/props.h"

#include <fmt/format.h>

namespace quarrytide {

namespace toy {
namespace {
// The rank is the index into this table, so it must lie between 0 and 5, and the order of the rows
// is the order of the prizes.
constexpr struct {
    unsigned paper, ribbon;
} prizeWrappings[] = {
    {0xffc62a, Tint::red},
    {0xd3deec, Tint::blue},
    {0xe08848, Tint::cream},
    {Tint::violet, Tint::yellow},
    {Tint::sky, Tint::white},
    {Tint::green, Tint::cream},
};

void podiumStep(Model& m, float x, float height, const Stuff& metal)
{
    // The body ends 6 below the given height and the red slab adds 7, so the surface lies at
    // height + 1. The star at z = 26 sits just before the body's front, half of 50.
    m.box({x, 0, 0}, {54, height - 6, 50}, lacquer(Tint::cream));
    m.box({x, height - 6, 0}, {58, 7, 55}, lacquer(Tint::red));
    star(m, {x, (height - 10) / 2, 26}, 7 + height / 7, metal);
}

void winnersPodium(Model& m)
{
    m.placed({}, 1, 30, [&] {
        podiumStep(m, -55, 42, silver);
        podiumStep(m, 0, 60, gold);
        podiumStep(m, 55, 32, copper);
    });
    // 61 is the surface of the middle step, whose height is 60. The cup is placed outside the
    // turned group, so it doesn't take on the podium's turn.
    m.placed({0, 61, 0}, 1.05f, 0, [&] { iconModel(m, Icon::Tournament); });
}

void hourglassAndCup(Model& m)
{
    m.placed({-40, 0, 0}, 1.15f, 0, [&] { iconModel(m, Icon::Tournament); });
    m.placed({66, 44, 26}, 0.95f, 0, [&] { iconModel(m, Icon::Timer); });
}
}
}

Own<Picture> TournamentArt::podium()
{
    return ModelPictures::icon("Tournament podium", &toy::winnersPodium, 512);
}

Own<Picture> TournamentArt::extraHour()
{
    return ModelPictures::icon("Tournament extra hour", &toy::hourglassAndCup, 512);
}

Own<Picture> TournamentArt::gift(int rank)
{
    const auto wrapping = toy::prizeWrappings[rank];
    return ModelPictures::icon(fmt::format("Tournament gift {}", rank),
        [wrapping](Model& m) { toy::giftBox(m, wrapping.paper, wrapping.ribbon); });
}

Own<Picture> TournamentArt::medal(unsigned rgb)
{
    // Six padded digits give each colour one name: 0x00ff00 becomes "00ff00".
    const std::string name = fmt::format("Tournament medal {:06x}", rgb);
    if (!Art::find(name))
        Art::add(name, {80, 80}, [rgb](Painter& painter) {
            const Color white{1, 1, 1, 1};
            const Shape rosette = Shape::star({40, 41}, 33, 29, 12, 3), face = Shape::disc({40, 41}, 26);
            painter.shadow(rosette, Color::hex(0x40220c, 0.45f), 2, {0, -2});
            painter.fill(rosette, Color::hex(rgb));
            painter.stroke(rosette, Color::hex(0x3a2418, 0.7f), 2);
            painter.fill(face, {white.withAlpha(0.45f), white.withAlpha(0)});
            painter.stroke(face, white.withAlpha(0.6f), 2);
        });
    return Art::find(name);
}

}
