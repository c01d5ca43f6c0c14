#include "world/art/heroes/heroes.h"

#include "world/art/kit/doll.h"

#include <array>

namespace quarrytide::toy {

namespace {
struct HeroLook {
    HeroType type;
    unsigned coat, hair, skin;
    const char* tool;
};
constexpr HeroLook heroLooks[] = {
    {HeroType::Mayor, 0x6b4fa3, 0xd8d8e0, 0xffd0a4, "🎩"},
    {HeroType::Doctor, 0xf4f8ff, 0x7a4a28, 0xe8b080, "🩺"},
    {HeroType::Builder, 0xe08a2e, 0x54382c, 0xf4c090, "🔨"},
    {HeroType::Farmer, 0x5c9e3f, 0xe8e8e8, 0xffc8a0, "🚜"},
    {HeroType::Police, 0x2f5fb3, 0x2a2030, 0xa87048, "🏅"},
    {HeroType::TaxiDriver, 0xf0c020, 0x33242a, 0xd89c68, "🚕"},
    {HeroType::Fireman, 0xc8322b, 0xd87828, 0xffd0a4, "🧯"},
    {HeroType::Designer, 0xd15fb0, 0xf0c040, 0xffd8b4, "🎨"},
    {HeroType::HawaiianGirl, 0xf08060, 0x2a2030, 0xc88858, "🌺"},
    {HeroType::Captain, 0x2a6f97, 0xf0f0f0, 0xf4c090, "⚓"},
    {HeroType::Surfer, 0x28b5c4, 0xffe070, 0xe0a070, "🐬"},
    {HeroType::Tourist, 0xa0784a, 0xb85828, 0xffd0a4, "🎒"},
};
}

void hero(Model& m, HeroType type, Mood mood)
{
    const HeroLook* look = std::ranges::find(heroLooks, type, &HeroLook::type);
    if (look == std::end(heroLooks)) return;
    m.placed({}, 1.1f, 34, [&] {
        Doll{.coat = look->coat, .skin = look->skin, .hair = look->hair, .mood = mood}.build(m);
        if (type == HeroType::Builder) Doll::wearing(m, [&] { hardHat(m); });
        m.glyph({-29, 24, 16}, 34, look->tool, false);
    });
}

void hammer(Model& m, int level)
{
    const Stuff head = std::array{timber, iron, silver, Stuff{0xf07f22, Grain::Plain, 1}, gold}[level];
    m.ball({0, 0, 6}, 20 + 2.0f * level, soil.tinted(0xd8b880), 0.16f);
    m.placed({9, 0, 4}, 0.95f + 0.1f * level, 20, [&] {
        const Vector3 foot{-13, 3, 0}, way = unit({0.42f, 1, 0}), across{way.y, -way.x, 0}, top = foot + way * 50;
        m.rod(foot, top + way * 13, 4.2f, level < 3 ? darkTimber : iron);
        if (level >= 2) m.rod(foot, foot + way * 22, 5.6f, {level == 4 ? 0x6a48c8u : 0xd8443cu, Grain::Plain, 0.5f});
        level == 0 || level >= 3 ? m.rod(top - across * 18, top + across * 18, 11.5f, head)
                                 : m.beam(top - across * 18, top + across * 18, 17, 17, head);
        if (level >= 3)
            for (const float end : {-1.0f, 1.0f})
                m.rod(top + across * (14 * end), top + across * (22 * end), 13.5f, level == 4 ? gold : silver);
        if (level == 4) m.ball(top + Vector3{0, 0, 10}, 5.5f, {0x30b0ff, Grain::Plain, 1});
    });
}

void topHat(Model& m, int)
{
    const Stuff silk{0x6a58a8, Grain::Plain, 0.6f, 3};
    m.drum({0, 0, 0}, 28, 4.5f, silk);
    m.rod({0, 4, 0}, {0, 38, 0}, 16, 19.5f, silk);
    m.rod({0, 5, 0}, {0, 15, 0}, 17.2f, 18.2f, {0xe2503f});
    m.ball({11, 10, 14}, 4.2f, gold);
}

}
