/*
 * Paints the square pictures that stand for players: hero busts on coloured grounds, a plain
 * silhouette, a silhouette with a plus sign, and the frame. The public functions choose a name and
 * a paint function and hand both to one helper, which registers them with Art on first use and
 * looks the picture up by name. The name is thus the only key, and two different pictures must not
 * share one.
 */
#include "world/art/heroes/avatar_art.h"

#include "engine/draw/art.h"
#include "world/art/heroes/hero_portraits.h"

namespace quarrytide {

namespace {
constexpr Vector2 avatarSize{160, 160};

// The avatars from number 1 on. Each ground sets off its hero's hat and coat.
constexpr struct {
    // Avatar n takes the entry at n - 1, so avatar 1 is the Mayor. COUNT has to grow with the
    // list, since the language fills missing entries with zeros.
    HeroType hero;
    unsigned ground;
} avatarHeroes[AvatarArt::COUNT - 1] = {
    {HeroType::Mayor, 0xffcf5c},
    {HeroType::Doctor, 0x5fd0c4},
    {HeroType::Builder, 0x6db8f8},
    {HeroType::Farmer, 0x93d862},
    {HeroType::Police, 0xffa878},
    {HeroType::TaxiDriver, 0xb79cf0},
    {HeroType::Fireman, 0x8fdcf8},
    {HeroType::Designer, 0xffa6c8},
    {HeroType::HawaiianGirl, 0x5fd0c4},
    {HeroType::Captain, 0x6db8f8},
    {HeroType::Surfer, 0xffcf5c},
};

Own<Picture> avatarPicture(const std::string& name, Picture::Paint paint)
{
    // The paint function counts only on the first call for a name; later calls drop theirs and get
    // the registered picture.
    if (!Art::find(name)) Art::add(name, avatarSize, std::move(paint));
    return Art::find(name);
}

void paintAvatarGround(Painter& painter, unsigned rgb)
{
    painter.fill(Shape::box(painter.box()), Color::hex(rgb));
    painter.fill(Shape::disc({80, 88}, 80), Paint::radialFrom(Color::hex(0xffffff, 0.75f), Color::hex(0xffffff, 0)));
}

void paintSilhouette(Painter& painter, unsigned ground)
{
    paintAvatarGround(painter, ground);
    // The head's lower edge is at y = 63 and the shoulders end at 56, which leaves a gap of 7. The
    // ellipse starts at -44, so the picture's edge cuts it into a bust.
    const Shape person = Shape::disc({80, 94}, 31) | Shape::ellipse({24, -44, 112, 100});
    painter.shadow(person, Color::hex(0x10203a, 0.3f), 5, {0, -2});
    painter.fill(person, {Color::hex(0xffffff), Color::hex(0xdde6f6)});
}
}

Own<Picture> AvatarArt::of(int avatarId)
{
    const std::string name = "Avatar " + std::to_string(avatarId);
    if (avatarId <= 0 || avatarId >= COUNT)
        return avatarPicture(name, [](Painter& painter) { paintSilhouette(painter, 0x9fb0d0); });

    const auto& look = avatarHeroes[avatarId - 1];
    // The lambda holds its own copy of the ground and its own hold on the face, so it depends on
    // no local variable when it runs. The face is requested on each call, even if the picture
    // already exists.
    return avatarPicture(name, [ground = look.ground, face = HeroPortraits::face(look.hero)](Painter& painter) {
        paintAvatarGround(painter, ground);
        Pixels pixels = face->pixels(256, 256);
        pixels.premultiply();
        painter.picture(pixels, {-6, -12, 172, 172}); // The frame cuts off the lower end of the bust.
    });
}

Own<Picture> AvatarArt::connect()
{
    return avatarPicture("Avatar connect", [](Painter& painter) {
        paintSilhouette(painter, 0x3a9be8);
        const Vector2 at{118, 44};
        painter.fill(Shape::disc(at, 28), Color::hex(0x2c6b14));
        painter.fill(Shape::disc(at, 25), {Color::hex(0x9be45a), Color::hex(0x56b028)});
        const Shape bar = Shape::line(at - Vector2{12, 0}, at + Vector2{12, 0}, 9);
        painter.fill(bar | bar.turned(90), Color::hex(0xffffff));
    });
}

Own<Picture> AvatarArt::frame()
{
    return avatarPicture("Avatar frame", [](Painter& painter) {
        // The rim is 11 wide around a hole of 132. A picture at PICTURE_SHARE is 137.6 wide, so it
        // slips about 2.8 under the rim on each side.
        const Shape hole = Shape::box({14, 14, 132, 132}, 16), rim = Shape::box({3, 3, 154, 154}, 26) - hole;
        painter.fill(rim.grown(2.2f), Color::hex(0x6b4423));
        painter.fill(rim, {Color::hex(0xf6c983), Color::hex(0xcf8c46)});
        painter.stroke(rim, {Color::hex(0xffffff, 0.5f), Color::hex(0xffffff, 0.1f)}, 1.6f);
    });
}

}
