#include "world/art/effects/item_effect_clips.h"

#include "engine/core/per_run.h"
#include "engine/ui/clip.h"
#include "world/art/effects/effect_art.h"

#include <cmath>

namespace quarrytide {

// Nothing in these clips turns, and the loops are made of small pictures, because a board may play a hundred at once.
namespace {
struct Pose {
    Vector2 position;
    float scale = 1;
    float alpha = 1;
};

// Shows a picture for a while. Its pose is a function of the share of that time that has passed.
void addMotion(Clip& clip, Own<Picture> picture, float begin, float duration, const std::function<Pose(float)>& poseAt)
{
    constexpr int steps = 24;
    Clip::Layer& layer = clip.layers.emplace_back(Clip::Layer{.picture = std::move(picture), .eased = false});
    for (int step = 0; step <= steps; ++step) {
        const float share = static_cast<float>(step) / steps;
        const Pose pose = poseAt(share);
        layer.keys.push_back({begin + share * duration, pose.position, pose.scale, pose.alpha});
    }
}

float braking(float share)
{
    return 1 - std::pow(1 - share, 3.0f);
}

// Rises from 0 to 1 and falls back.
float thereAndBack(float share)
{
    return std::max(0.0f, std::sin(radians(180 * share)));
}

Vector2 heading(float degrees)
{
    return {std::cos(radians(degrees)), std::sin(radians(degrees))};
}

// The same, as the board's camera sees it on the ground.
Vector2 groundHeading(float degrees)
{
    return {heading(degrees).x, heading(degrees).y * 0.577f};
}

struct Twinkle {
    Vector2 position;
    float begin, size;
};

void addTwinkles(Clip& clip, unsigned rgb, float duration, float rise, std::initializer_list<Twinkle> twinkles)
{
    for (const Twinkle& twinkle : twinkles)
        addMotion(clip, EffectArt::sparkle(rgb), twinkle.begin, duration,
            [&](float t) { return Pose{twinkle.position + Vector2{0, rise * t}, twinkle.size * thereAndBack(t)}; });
}

void addRipple(Clip& clip, unsigned rgb, float begin, float duration, Vector2 middle, float size)
{
    addMotion(clip, EffectArt::groundRing(rgb), begin, duration,
        [&](float t) { return Pose{middle, size * (0.35f + 0.65f * braking(t)), std::min(6 * t, 1 - t * t)}; });
}

// A flash, a ring that runs over the grass, and stars that are thrown up and fall.
Clip mergeLights()
{
    constexpr Vector2 heart{0, 0.25f};
    constexpr unsigned confetti[] = {EffectArt::gold, 0xff7eb0, EffectArt::gold, 0x58ccff};
    Clip clip{"MergeLights", 1};
    addRipple(clip, EffectArt::gold, 0, 0.65f, {0, -0.15f}, 1.7f);
    addMotion(clip, EffectArt::halo(0xffe27a), 0, 0.42f,
        [&](float t) { return Pose{heart, 1.2f + 1.8f * braking(t), (1 - t) * (1 - t)}; });
    for (int i = 0; i < 8; ++i) {
        const Vector2 thrown = heading(-8.0f + 28 * i) * (i % 2 ? 1.15f : 1.5f);
        addMotion(clip, EffectArt::star(confetti[i % 4]), 0.02f * (i % 3), 0.9f, [&](float t) {
            const float size = (i % 2 ? 0.3f : 0.4f) * std::min({1.0f, 0.4f + 6 * t, 3 * (1 - t)});
            return Pose{heart + thrown * braking(t) + Vector2{0, 0.35f * t - 0.8f * t * t}, size};
        });
    }
    addTwinkles(clip, EffectArt::gold, 0.45f, 0.2f,
        {{{-0.6f, 0.75f}, 0.25f, 0.45f}, {{0.55f, 0.95f}, 0.35f, 0.55f}, {{-0.2f, 1.2f}, 0.45f, 0.35f},
            {{0.7f, 0.2f}, 0.5f, 0.35f}, {{-0.7f, 0.1f}, 0.55f, 0.3f}});
    return clip;
}

// It is white, so that it takes the colour in which it is played.
Clip shine()
{
    Clip clip{"Shine", 0.9f};
    addMotion(clip, EffectArt::glow(EffectArt::white), 0, 0.7f,
        [](float t) { return Pose{{0, 0.18f}, 0.7f + 0.3f * t, 0.55f * thereAndBack(t)}; });
    addTwinkles(clip, EffectArt::white, 0.5f, 0.06f,
        {{{-0.24f, 0.36f}, 0, 0.26f}, {{0.27f, 0.22f}, 0.1f, 0.2f}, {{0.1f, 0.5f}, 0.2f, 0.3f},
            {{-0.3f, 0.05f}, 0.3f, 0.17f}, {{0.2f, -0.02f}, 0.4f, 0.2f}});
    return clip;
}

Clip storageShine()
{
    Clip clip{"Storage", 1};
    addMotion(clip, EffectArt::halo(EffectArt::white), 0, 1,
        [](float t) { return Pose{{0, 0.18f}, 0.9f + 0.3f * t, thereAndBack(t)}; });
    return clip;
}

// Two comets wind upwards around the item.
Clip whirl()
{
    Clip clip{"Whirl", 0.9f};
    addRipple(clip, EffectArt::cream, 0, 0.7f, {0, -0.075f}, 0.6f);
    for (const float start : {0.0f, 180.0f})
        for (int link = 3; link >= 0; --link)
            addMotion(clip, EffectArt::sparkle(EffectArt::gold), 0.04f * link, 0.78f, [&](float t) {
                const Vector2 around = groundHeading(start + 400 * t) * (0.44f - 0.1f * t);
                return Pose{
                    around + Vector2{0, 0.45f * t - 0.05f}, (0.25f - 0.045f * link) * std::sqrt(thereAndBack(t))};
            });
    return clip;
}

// Puffs roll outwards from the item's foot. The far ones are left out, since the item would hide them.
Clip dust()
{
    Clip clip{"Dust", 0.9f};
    int count = 0;
    for (const float degrees : {165.0f, 15.0f, 200.0f, -20.0f, 240.0f, -60.0f, 270.0f}) {
        const float size = ++count % 3 ? 0.3f : 0.22f;
        addMotion(clip, EffectArt::puff(), 0.02f * count, 0.75f, [&](float t) {
            const Vector2 rolled = groundHeading(degrees) * (0.18f + 0.28f * braking(t));
            return Pose{rolled + Vector2{0, 0.03f + 0.12f * t * t}, size * (0.3f + 0.7f * braking(t)),
                std::min(1.0f, 2.2f * (1 - t))};
        });
    }
    return clip;
}

// A crop that grows gives off a few slow motes.
Clip growingAura()
{
    Clip clip{"RechargeLow", 3};
    addTwinkles(clip, 0xa8f060, 1.4f, 0.3f,
        {{{-0.25f, 0.1f}, 0, 0.14f}, {{0.28f, 0.08f}, 0.8f, 0.12f}, {{0.02f, 0.2f}, 1.6f, 0.15f}});
    return clip;
}

// A ripe one glitters.
Clip ripeAura()
{
    Clip clip{"RechargeFull", 2.2f};
    addTwinkles(clip, EffectArt::gold, 0.8f, 0.14f,
        {{{-0.26f, 0.2f}, 0, 0.2f}, {{0.2f, 0.36f}, 0.35f, 0.24f}, {{-0.06f, 0.44f}, 0.7f, 0.17f},
            {{0.3f, 0.1f}, 1.05f, 0.18f}, {{-0.12f, 0.08f}, 1.4f, 0.22f}});
    return clip;
}

// The light stands still, which makes it a plain copy in each frame. It is the same for all items.
Clip shineBehind()
{
    constexpr Clip::Key first{0, {-0.05f, 0.15f}, 1}, last{1, first.position, first.scale};
    return {"ItemShineBack", 1, {{EffectArt::warmth(), {first, last}}}};
}

Clip shineInFront(unsigned rgb)
{
    Clip clip{"ItemShineFront", 2.6f};
    addTwinkles(clip, rgb, 0.7f, 0.02f,
        {{{-0.18f, 0.24f}, 0, 0.24f}, {{0.2f, 0.3f}, 0.6f, 0.2f}, {{0.04f, 0.06f}, 1.4f, 0.17f}});
    return clip;
}

using enum SpecialShineItemType;
constexpr std::pair<SpecialShineItemType, unsigned> shineColors[] = {
    {WoodChest, 0xffd27a},
    {BrickChest, 0xffa070},
    {BambooChest, 0xe4ff7a},
    {GlassChest, 0x9cf0ff},
    {MetalTileChest, 0xb8d0ff},
    {ConcreteChest, 0xf0f0ff},
    {HayChest, 0xffe866},
    {IronChest, 0xd0e0f0},
    {SandstoneChest, 0xffe0a0},
    {SpecialChest, 0xe8a0ff},
    {IngredientChest, 0xffb0c8},
    {Tape, 0xffe27a},
    {Banknotes, 0xffd84a},
    {Gold, 0x7ad8ff}, // These are the crystals.
    {None, EffectArt::cream},
    {BeehiveChest, 0xffc040},
};

Own<const ItemEffectClips> makeItemEffectClips()
{
    const auto clips = make<ItemEffectClips>();
    clips->shineClip = make<Clip>(shine());
    clips->whirlItemClip = make<Clip>(whirl());
    clips->storageClip = make<Clip>(storageShine());
    clips->dustClip = make<Clip>(dust());
    clips->mergeLightsClip = make<Clip>(mergeLights());
    clips->rechargeClipLowAura = make<Clip>(growingAura());
    clips->rechargeClipFullAura = make<Clip>(ripeAura());
    const auto shineBack = make<Clip>(shineBehind());
    for (const auto& [type, rgb] : shineColors) {
        clips->specialShineItemBackClips.set(type, shineBack);
        clips->specialShineItemFrontClips.set(type, make<Clip>(shineInFront(rgb)));
    }
    return clips;
}
}

Own<const ItemEffectClips> ItemEffectClips::shared()
{
    static PerRun<Own<const ItemEffectClips>> clips(&makeItemEffectClips);
    return *clips;
}

}
